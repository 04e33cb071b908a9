namespace Quorin;

public partial class MessageBridge
{
    /// <summary>
    /// Joins two loops; no cord means the main loop. The client relays what the protocol marks <see cref="MessageDirection.ToClient"/>,
    /// the server what it marks <see cref="MessageDirection.ToServer"/>. The very message objects cross: a sender leaves them alone afterwards.
    /// </summary>
    public sealed class Link
    {
        volatile bool isClosed;

        public Cord? Client { get; init; }
        public Cord? Server { get; init; }
        public Cord? Initiator { get; init; }
        public required MessageProtocol Protocol { get; init; }

        /// <summary>Stands in for <see cref="Filter.Override"/> in the protocol.</summary>
        public object? ProtocolFilter { get; init; }

        /// <summary>One side has ended or refused the link; messages may still be on their way.</summary>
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

    /// <summary>The other side has installed the link.</summary>
    public class Prepared : LinkNews;

    /// <summary>The link can be used on this side.</summary>
    public class Opened : LinkNews;

    /// <summary>A bridge is removing the link. Each side hears it of its own bridge and of the other.</summary>
    public class Closing : LinkNews
    {
        public MessageBridge Sender = null!;
    }
}
