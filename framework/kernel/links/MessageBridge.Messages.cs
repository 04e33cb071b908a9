namespace Quorin;

public partial class MessageBridge
{
    /// <summary>
    /// A connection between two loops; a null cord means the main loop. The client passes on the messages that the protocol marks
    /// <see cref="MessageDirection.ToClient"/>, the server those marked <see cref="MessageDirection.ToServer"/>. The message objects are
    /// not copied, so the sender must not touch them afterwards.
    /// </summary>
    public sealed class Link
    {
        volatile bool isClosed;

        public Cord? Client { get; init; }
        public Cord? Server { get; init; }
        public Cord? Initiator { get; init; }
        public required MessageProtocol Protocol { get; init; }

        /// <summary>The filter that is used where the protocol says <see cref="Filter.Override"/>.</summary>
        public object? ProtocolFilter { get; init; }

        /// <summary>True when one side has closed or refused the link. Messages may still be on their way.</summary>
        internal bool IsClosed { get => isClosed; set => isClosed = value; }

        public Cord? GetCounterCord(Cord? cord) => cord == Client ? Server : Client;

        public override string ToString() =>
            $"{Describe(Client)} / {Describe(Server)} / {Describe(Initiator)} / {Protocol.GetType().Name} / {ProtocolFilter}";

        internal bool IsSame(Link other) =>
            Client == other.Client && Server == other.Server && Protocol.Equals(other.Protocol)
            && (ProtocolFilter == null || ProtocolFilter.Equals(other.ProtocolFilter));

        static string Describe(Cord? cord) => cord == null ? "0 / Main" : $"{cord.Id} / {cord.Name}";
    }

    public abstract class LinkCall : MessageBase
    {
        public Cord? Client;
        public Cord? Server;
        public MessageProtocol Protocol = null!;
        public object? ProtocolFilter;

        internal Link ToLink(Cord? initiator) =>
            new() { Client = Client, Server = Server, Initiator = initiator, Protocol = Protocol, ProtocolFilter = ProtocolFilter };
    }

    public class ConnectCall : LinkCall;
    public class DisconnectCall : LinkCall;

    public abstract class LinkNews : MessageBase
    {
        public Link Link = null!;
    }

    /// <summary>Sent when the other side has opened its end of the link.</summary>
    public class Prepared : LinkNews;

    /// <summary>Sent when the link can be used on this side.</summary>
    public class Opened : LinkNews;

    /// <summary>Sent when a link is being closed. Each side gets it twice: from its own bridge and from the other one.</summary>
    public class Closing : LinkNews
    {
        public MessageBridge Sender = null!;
    }
}
