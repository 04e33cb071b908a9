/*
 * Holds what the kinds of reward share, and reads and writes them as JSON objects. `Serialize`
 * puts the type first, because `Deserialize` needs it for `Create` to pick the class whose
 * `Members` handles the remaining keys. A new kind needs a case in `Create`, which throws
 * otherwise.
 */
using Newtonsoft.Json;

namespace Varnok;

public enum RewardType { Cloth, Cosmetic }

/// <summary>Costumes that a cutscene offers to a character, or dresses it in.</summary>
public abstract class RewardInfo(RewardType type)
{
    public string CharacterId = "";

    public RewardType Type => type;

    public static RewardInfo Create(RewardType type) => type switch
    {
        RewardType.Cloth => new ClothRewardInfo(),
        RewardType.Cosmetic => new CosmeticRewardInfo(),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "No such reward")
    };

    public static void Serialize(JsonWriter writer, RewardInfo rewardInfo)
    {
        writer.StartObject();
        writer.PropertyEnum("Type", rewardInfo.Type);
        rewardInfo.Members(new(writer));
        writer.EndObject();
    }

    public static void Deserialize(JsonReader reader, out RewardInfo rewardInfo)
    {
        reader.StartObject();
        reader.PropertyEnum("Type", out RewardType type);
        rewardInfo = Create(type);
        rewardInfo.Members(new(reader));
        reader.EndObject();
    }

    /// <summary>
    /// A copy needs its own list of ids, so that edits to it don't reach the reward it came from.
    /// </summary>
    public abstract RewardInfo Clone();

    public abstract List<CostumeItem> GetRewardItems();

    private protected virtual void Members(SavedMembers file) => file.Text("CharacterId", ref CharacterId);
}
