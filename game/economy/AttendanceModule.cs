namespace Varnok;

/// <summary>Daily rewards for coming back.</summary>
public class AttendanceModule : Module;
