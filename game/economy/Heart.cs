namespace Varnok;

/// <summary>Lives: five at most, one comes back every half hour.</summary>
public class Heart : Module;
