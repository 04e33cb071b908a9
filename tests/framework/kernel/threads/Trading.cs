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

/// <summary>The protocol of the tests of channels and links.</summary>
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
        static void Serialize(BinaryWriter w, Trade msg)
        {
            w.Write((uint)msg.FlagValue);
            SerializeHelper.WriteFilter(w, msg.Filter);
            w.Write(msg.Price);
        }

        static MessageCore Deserialize(BinaryReader r, Trade _) =>
            new Trade { FlagValue = (MessageCore.Flag)r.ReadUInt32(), Filter = SerializeHelper.ReadFilter(r), Price = r.ReadInt32() };

        static void MergeRequestReply(Trade request, Trade reply) => (request.FlagValue, request.Price) = (reply.FlagValue, reply.Price);
    }
}
