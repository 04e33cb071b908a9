/*
 * Tells which way messages may go between client and server, as two bits that combine, with
 * helpers that test and flip them.
 */
namespace Quorin;

/// <summary>The directions in which a message may cross a connection.</summary>
[Flags]
public enum MessageDirection
{
    None = 0,
    ToClient = 1,
    ToServer = 2,
    Both = 3,
}

public static class MessageDirectionUtil
{
    /// <summary>
    /// Both passes this test and the next one: 3 &amp; 1 is 1, and 3 &amp; 2 is 2.
    /// </summary>
    public static bool HasToClient(this MessageDirection dir) => (dir & MessageDirection.ToClient) != 0;
    public static bool HasToServer(this MessageDirection dir) => (dir & MessageDirection.ToServer) != 0;

    public static MessageDirection ToOpposite(this MessageDirection dir)
    {
        if (dir == MessageDirection.ToClient) return MessageDirection.ToServer;
        if (dir == MessageDirection.ToServer) return MessageDirection.ToClient;
        LogSystem.Warning("MessageDirectionUtil.ToOpposite(): No Opposite direction for Both");
        return MessageDirection.Both;
    }
}
