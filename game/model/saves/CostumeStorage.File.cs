/*
 * Reads, writes and empties the wardrobe's save file through one list, Members, which acts by what
 * its SavedMembers holds: a writer, a reader or neither. Costumes go through CheckedItem, which
 * leaves their three members to Item. The order of the calls is the order in the file, so moving
 * one makes older files unreadable.
 */
using Newtonsoft.Json;

namespace Varnok.Model;

public partial class CostumeStorage
{
    protected override void Serialize(JsonWriter writer) => Members(new(writer));

    protected override void Deserialize(JsonReader reader) => Members(new(reader));

    protected override void SetDefaults()
    {
        Members(new());
        // The chosen rigs aren't in the file, so Members doesn't clear them.
        OverrideMannequinRig.Clear();
    }

    /// <summary>Handles a costume, which has the same form in this file and in the story's.</summary>
    internal static void Item(SavedMembers file, ref CostumeItem item)
    {
        file.EnumName("ItemType", ref item.ItemType);
        file.Required("CharacterId", ref item.CharacterId);
        file.Required("CostumeId", ref item.CostumeId);
    }

    static void Members(SavedMembers file)
    {
        // Both keys are flattened into each entry: two inner keys under one outer key give two
        // entries with the same Key1.
        file.Map("WearCostumes", WearCostumes, (file, ref entry) =>
        {
            file.Required("Key1", ref entry.Key1);
            file.EnumName("Key2", ref entry.Key2);
            file.Object("Value", ref entry.Value, CheckedItem);
        });
        file.Records("CollectCostumes", CollectCostumes, CheckedItem);
        file.Map("SeenCostumes", SeenCostumes, (file, ref entry) =>
        {
            file.Required("Key", ref entry.Key);
            // An entry that is being read has no set yet, and Records needs one to fill. Without
            // its list the entry counts as damaged, not as empty.
            file.Records("Value", entry.Value ??= [], CheckedItem, isRequired: true);
        });
        file.Map("Mannequins", Mannequins, (file, ref entry) =>
        {
            file.Required("Key", ref entry.Key);
            file.Object("Value", ref entry.Value, (file, ref mannequin) =>
            {
                file.Required("Id", ref mannequin.Id);
                file.Required("Rig", ref mannequin.Rig);
                file.Required("FlipX", ref mannequin.FlipX);
                file.Required("PoseName", ref mannequin.PoseName);
                file.Required("PoseFrame", ref mannequin.PoseFrame);
            });
        });
    }

    /// <summary>Handles a costume and checks it. The constructor refuses one without ids, because it could never be worn.</summary>
    static void CheckedItem(SavedMembers file, ref CostumeItem item)
    {
        Item(file, ref item);
        item = new(item.ItemType, item.CharacterId, item.CostumeId);
    }
}
