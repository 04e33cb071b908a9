namespace Varnok;

/// <summary>Chat log, recording and test commands for developers.</summary>
public class DevEnvironmentModule : Module;
