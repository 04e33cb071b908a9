namespace Quorin;

public enum LogKind { Info, Warning, Error, Exception, Important, Raw }

/// <summary>Who wrote a line: the engine's console or the framework.</summary>
public enum LogSource { Engine, LogSystem, D }

public enum LogLevel { Info, Warning, Error }
