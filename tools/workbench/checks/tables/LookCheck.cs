/*
 * Follows a look from the character down to its pieces: a character must name an existing rig, a
 * rig must name parts that fit it, and a part must name a skin in the skeleton of its body type.
 * The costumes on sale come last and must be wearable by somebody. IsWearable also serves the
 * checks of events, products and rewards.
 */
using Newtonsoft.Json.Linq;

namespace Workbench;

/// <summary>Checks characters and their looks, the parts that these are made of, and the clothes on sale.</summary>
static class LookCheck
{
    const string RIGS = "Character/RigDB", SALES = "Town/CostumeSaleDB";

    [ChecksTables]
    public static void Run(TableProblems problems)
    {
        foreach (var row in GameDB.CharacterTable.Rows)
        {
            var at = problems.At("CSV/Character/Character", row.Id);
            at.Expect(RigDB.Exist(row.Rig), $"there is no rig {row.Rig}");
            foreach (var language in Enum.GetValues<LangCode>()) at.Expect(row.NameIn(language).Length > 0, $"the name lacks {language}");
        }
        CheckParts(problems);
        foreach (var id in RigDB.GetAllCharacterIds()) CheckRig(problems.At(RIGS, id), RigDB.GetRow(id));
        foreach (var key in CostumeSaleDB.GetAllUniqueKeys(true))
        {
            var (at, row) = (problems.At(SALES, key), CostumeSaleDB.GetRow(key));
            // The key is built again from the row's own columns, so a row whose columns were
            // changed without its key is found.
            at.Expect(key == CostumeItem.GetUniqueKey(row.Parts, row.CharacterId, row.CostumeId), "the row speaks of another costume than its key");
            at.Expect(IsWearable(key), "nobody can wear it");
            at.Expect(row.Price.IsValid(), "the price is below nothing");
        }
    }

    /// <summary>Whether anybody can wear a costume, given by its unique key.</summary>
    internal static bool IsWearable(string key) => RigDB.GetAllValidCostumes()!.Exists(item => item.GetUniqueKey() == key);

    /// <summary>
    /// The name must match a member exactly, including its case; a number written as text does not
    /// count.
    /// </summary>
    internal static bool IsAnimation(string name) => Enum.IsDefined(typeof(CharacterAnimation.AnimType), name);

    static void CheckParts(TableProblems problems)
    {
        // Many parts share a body type, so each skeleton is read and parsed once. A null is kept
        // too, which saves reading a skeleton without skins again.
        var skins = new Dictionary<BodyType, JObject?>();
        foreach (var row in GameDB.CharacterPartsTable.Rows)
        {
            if (!skins.TryGetValue(row.BodyType, out var known))
            {
                // An empty text becomes null instead of going to the parser, which would throw.
                // With null, no skin counts as known, so the parts that name one are reported.
                var skeleton = ResourcesEx.LoadTextResource("Character/" + row.BodyType);
                skins.Add(row.BodyType, known = skeleton.Length == 0 ? null : JObject.Parse(skeleton)["skins"] as JObject);
            }
            var at = problems.At("CSV/CharacterParts/CharacterParts", row.Id);
            at.Refers("SourceSkin", row.SourceSkin, skin => known?.ContainsKey(skin) == true);
            at.Refers("IgnoreAnims", row.IgnoreAnims, IsAnimation);
            foreach (var text in row.Overrides) at.Expect(CharacterOverride.Parse(text) != null, $"the override {text} cannot be read");
        }
    }

    static void CheckRig(TableProblems.Row at, RigRow rig)
    {
        var info = rig.Info;
        at.Expect(rig.Id == at.Id, $"the row under this key is {rig.Id}");
        // Head to mouth have one part each. Jacket and pants add the usable ones to the part in
        // the rig's info, while hair and accessories come from the cosmetics alone.
        Check(PartKind.Head, info.Head);
        Check(PartKind.Body, info.Body);
        Check(PartKind.Eyebrow, info.Eyebrow);
        Check(PartKind.Eye, info.Eye);
        Check(PartKind.Eyelashes, info.Eyelashes);
        Check(PartKind.Pupil, info.Pupil);
        Check(PartKind.Nose, info.Nose);
        Check(PartKind.Mouth, info.Mouth);
        Check(PartKind.Jacket, [info.Jacket, .. rig.UsableJackets]);
        Check(PartKind.Pants, [info.Pants, .. rig.UsablePants]);
        Check(PartKind.Hair, [.. rig.Cosmetics.Select(cosmetic => cosmetic.Hair)]);
        Check(PartKind.Accessory, [.. rig.Cosmetics.Select(cosmetic => cosmetic.Accessory)]);

        // It is not enough that a part exists: its kind must be that of the slot and its body type
        // that of the rig. Pants listed among the jackets are reported, though their id is in the
        // table.
        void Check(PartKind kind, params string?[] parts)
        {
            foreach (var part in parts)
                at.Refers(kind.ToString(), part, id => GameDB.CharacterPartsTable.Find(id) is { } row && row.PartKind == kind && row.BodyType == info.BodyType);
        }
    }
}
