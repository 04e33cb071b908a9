/*
 * Defines a small protocol whose messages go in both directions, with the routines that write,
 * read and merge a Trade; Unwritten and Rumour have no routine here.
 */
namespace Quorin.Tests;

[Serializable]
sealed class Trade : SuccessRequestBase
{
    public int Price;
}

[Serializable]
sealed class Unwritten : SuccessRequestBase;

[Serializable]
sealed class Rumour : MessageBase;

/// <summary>The messages that tests of channels and links use.</summary>
class Trading : MessageProtocol
{
    public Trading()
    {
        Add<Trade>(MessageDirection.Both);
        Add<Unwritten>(MessageDirection.Both);
        Add<Rumour>(MessageDirection.Both);
        Finish();
    }

    public static class Routine
    {
        static void Serialize(BinaryWriter w, Trade msg) => w.WriteHead(msg).Write(msg.Price);
        /// <summary>
        /// Must read in the order in which Serialize writes: the head, then the price.
        /// </summary>
        static MessageCore Deserialize(BinaryReader r, Trade _) => r.ReadHead().Of(new Trade { Price = r.ReadInt32() });

        static void MergeRequestReply(Trade request, Trade reply) => (request.FlagValue, request.Price) = (reply.FlagValue, reply.Price);
    }
}
