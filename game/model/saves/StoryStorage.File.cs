/*
 * Describes the story's save format once, in Members, for writing, reading and resetting alike.
 * The argument with which SavedMembers is built, a writer, a reader or none, decides what the pass
 * does. All three work on the static fields of StoryStorage, so reading replaces the state that
 * the whole game sees.
 */
using Newtonsoft.Json;

namespace Varnok.Model;

public partial class StoryStorage
{
    protected override void Serialize(JsonWriter writer) => Members(new(writer));

    protected override void Deserialize(JsonReader reader) => Members(new(reader));

    protected override void SetDefaults()
    {
        Members(new());
        // Must follow the Members pass: Add throws if the dictionary still has FIRST_REGION as a
        // key.
        CurrentAreaNumber = CurrentDayNumber = 1;
        UnlockedEpisodes.Add(FIRST_REGION);
        CharacterUnlockInfos.Add(FIRST_REGION, [FIRST_CHARACTER]);
    }

    /// <summary>
    /// The quoted names are those in the save file, so a changed name no longer matches existing
    /// saves.
    /// </summary>
    static void Members(SavedMembers file)
    {
        file.Required("CurrentAreaNumber", ref CurrentAreaNumber);
        file.Required("CurrentDayNumber", ref CurrentDayNumber);
        file.RequiredList("CompletedDayQuests", CompletedDayQuests);
        file.RequiredList("CurrentQuests", CurrentQuests);
        file.RequiredList("ReceivedRewards", ReceivedRewards);
        file.RequiredList("UnlockedEpisodes", UnlockedEpisodes);
        file.Map("CharacterUnlockInfos", CharacterUnlockInfos, (file, ref entry) =>
        {
            file.Required("Key", ref entry.Key);
            // RequiredList gets the list without ref, so a new entry needs one before it can be
            // filled.
            file.RequiredList("Value", entry.Value ??= []);
        });
        file.RequiredList("SeenCutscenes", SeenCutscenes);
        file.Map("PropChangeHistory", PropChangeHistory, (file, ref entry) =>
        {
            file.Required("Key", ref entry.Key);
            file.Records("Value", entry.Value ??= [], PropChange, isRequired: true);
        });
        file.Map("StoryClearInfo", StoryClearInfo, (file, ref entry) =>
        {
            file.Required("Key", ref entry.Key);
            file.Object("Value", ref entry.Value, Clear);
        });
        // This dictionary has two keys, so its entries hold Key1 and Key2 side by side.
        file.Map("QuestGroups", QuestGroups, (file, ref entry) =>
        {
            file.Required("Key1", ref entry.Key1);
            file.Required("Key2", ref entry.Key2);
            file.Required("Value", ref entry.Value);
        });
    }

    static void PropChange(SavedMembers file, ref PropChangeData change)
    {
        file.EnumName("ViewType", ref change.ViewType);
        file.Required("PropName", ref change.PropName);
        file.Required("IsActive", ref change.IsActive);
        file.Required("Delay", ref change.Delay);
    }

    static void Clear(SavedMembers file, ref StoryClearData clear)
    {
        file.Required("StoryId", ref clear.StoryId);
        file.Required("ClearTime", ref clear.ClearTime);
        // Has no ??= as above, so StoryClearData must bring its own dictionary.
        file.Map("CharacterCostumes", clear.CharacterCostumes, (file, ref entry) =>
        {
            file.Required("Key", ref entry.Key);
            // The item format belongs to CostumeStorage; changing it there changes this file's
            // format too.
            file.Records("Value", entry.Value ??= [], CostumeStorage.Item, isRequired: true);
        }, isRequired: true);
    }
}
