namespace TindralServerEngine;

public enum LogLevel { Verbose, Info, Warning }

/// <summary>What a <see cref="Connection"/> tells its owner, each after its state has changed.</summary>
public interface IConnectionCallback
{
    void HandshakeSucceeded(long sessionId);
    void HandshakeFailed(HandshakeResultCode code);
    void ReceivedGameLogicMessageFromServer(ArraySegment<byte> data);
    void KickedByServer(KickReason reason, Dictionary<string, string> detail);
    void SessionRepairStarted();
    void SessionRepairFailed(HandshakeResultCode code);
    void SessionRepairSucceeded(long newSessionId);

    /// <summary>The only call that may come from another thread.</summary>
    void DebugLog(LogLevel level, string message);
}

/// <summary>The log of a connection and its handshakes.</summary>
public sealed class Logger(IConnectionCallback callback)
{
    public void Verbose(string s) => callback.DebugLog(LogLevel.Verbose, s);
    public void Info(string s) => callback.DebugLog(LogLevel.Info, s);
    public void Warning(string s) => callback.DebugLog(LogLevel.Warning, s);
}
