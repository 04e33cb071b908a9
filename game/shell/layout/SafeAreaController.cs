namespace Varnok;

/// <summary>Keeps the interface clear of notches.</summary>
public class SafeAreaController : Module;
