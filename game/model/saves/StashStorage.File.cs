/*
 * Saves the stash's three dictionaries as lists of entries in a fixed order, and empties them for
 * a new game. Once the body has been read, Validate drops outdated names.
 */
using Newtonsoft.Json;

namespace Varnok.Model;

public partial class StashStorage
{
    protected override void Serialize(JsonWriter writer) => Members(new(writer));

    protected override void Deserialize(JsonReader reader) => Members(new(reader));

    protected override void SetDefaults() => Members(new());

    /// <summary>Removes values from the stash that only older versions of the game used.</summary>
    protected override void Validate()
    {
        // Takes values out of the dictionaries directly, because RemoveInt would ask for a save in
        // the middle of loading. The file keeps the old entries until the next save.
        if (IntKeys.Remove("StageNumber", out var stage)) EngineConsole.Info($"Stage {stage} of the old saves is not carried over: the account counts now.");
        StringKeys.Remove("Known");
        foreach (var kind in Enum.GetNames<StageKind>())
        {
            IntKeys.Remove("IsBonusMoveAvailableOn" + kind);
            LongKeys.Remove("LastBonusAvailableCheckTimeOn" + kind);
        }
    }

    static void Members(SavedMembers file)
    {
        file.Map("IntKeys", IntKeys, Entry);
        file.Map("LongKeys", LongKeys, Entry);
        file.Map("StringKeys", StringKeys, Entry);
    }

    /// <summary>
    /// Without either member the load fails. If a name is repeated, its last value counts.
    /// </summary>
    static void Entry<T>(SavedMembers file, ref Pair<string, T> entry)
    {
        file.Required("Key", ref entry.Key);
        file.Required("Value", ref entry.Value);
    }
}
