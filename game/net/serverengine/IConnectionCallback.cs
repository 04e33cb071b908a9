namespace TindralServerEngine;

public enum LogLevel { Verbose, Info, Warning }

/// <summary>Receives the events of a <see cref="Connection"/>, each after its state has changed.</summary>
public interface IConnectionCallback
{
    void HandshakeSucceeded(long sessionId);
    void HandshakeFailed(HandshakeResultCode code);
    void ReceivedGameLogicMessageFromServer(ArraySegment<byte> data);
    void KickedByServer(KickReason reason, Dictionary<string, string> detail);
    void SessionRepairStarted();
    void SessionRepairFailed(HandshakeResultCode code);
    void SessionRepairSucceeded(long newSessionId);

    /// <summary>Receives log lines. The only method that may be called on another thread.</summary>
    void DebugLog(LogLevel level, string message);
}

/// <summary>Passes log lines of a connection and its handshakes on to its owner.</summary>
public sealed class Logger(IConnectionCallback callback)
{
    public void Verbose(string s) => callback.DebugLog(LogLevel.Verbose, s);
    public void Info(string s) => callback.DebugLog(LogLevel.Info, s);
    public void Warning(string s) => callback.DebugLog(LogLevel.Warning, s);
}
