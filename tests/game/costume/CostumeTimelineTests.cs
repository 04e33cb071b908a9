/*
 * Checks the timeline that CostumeTimeline derives from quests and their cutscenes when it has no
 * file of its own. The constructor writes tables and scenes into a DataContent, loads them and
 * adds a rig; the test then reloads the timeline and compares its entries and the reported
 * problems.
 */
namespace Varnok.Tests;

/// <summary>Tests when costumes are offered in a story without a timeline file, where two characters get clothes.</summary>
public sealed class CostumeTimelineTests : IDisposable
{
    readonly DataContent content = new();

    public CostumeTimelineTests()
    {
        content.Rows("Character", "Rig", "ann,plain", "ben,plain")
            .Rows("CharacterParts", "PartKind,BodyType", "own,Jacket,Female", "coat,Jacket,Female", "jeans,Pants,Female", "wig,Hair,Female")
            .Rows("Quest", "ChapterNum,EpisodeNum,UnlockCutscene,ClearCutscene", "q1,1,1,arrival,", "q2,1,2,forAnn,broken|unheardOf", "q3,2,1,forAnn,forBen")
            .Rows("TownCutscene", "File", "arrival,arrival", "forAnn,forAnn", "forBen,forBen", "broken,broken");
        // Nobody is a character without a row, which must be reported and not stop the rest.
        Scene("arrival", $"{Spawn("ann")}, {Spawn("ben")}, {Spawn("nobody")}");
        Scene("forAnn", Reward("{'Type': 'Cloth', 'CharacterId': 'ann', 'RewardClothes': ['coat', 'wig', 'lost', 'jeans']}"));
        Scene("forBen", Reward("{'Type': 'Cosmetic', 'CharacterId': 'ben', 'RewardCosmetics': ['hat']}"));
        // The text breaks off after the colon, so the file is not valid JSON.
        Scene("broken", "{'Type': ");
        Assert.True(content.Load());
        // Both characters use this rig, so each of them owns the jacket from the start.
        RigDB.AddOrUpdate(new() { Id = "plain", Info = new() { Jacket = "own" } });
    }

    public void Dispose()
    {
        // The rig was added by hand to a static table, so it has to be taken out by hand as well.
        RigDB.Remove("plain");
        content.Dispose();
    }

    static string Spawn(string who) =>
        $$"""{'Type': 'Spawn', 'CharacterId': '{{who}}', 'Position': {'X': 0, 'Y': 0}, 'Direction': 'LeftDown', 'Timing': 'Sequential', 'Delay': 0.0}""";

    static string Reward(string offer) => $$"""{'Type': 'Reward', 'RewardInfo': {{offer}}, 'Timing': 'Sequential', 'Delay': 0.0}""";

    /// <summary>
    /// Scenes are written with single quotes for legibility and become JSON here, so no text in
    /// them may contain an apostrophe.
    /// </summary>
    void Scene(string name, string actions) => content.Text($"Cutscene/TownCutscene/{name}.json", $$"""{"Actions": [{{actions.Replace('\'', '"')}}]}""");

    [Fact]
    public void Without_its_file_the_timeline_is_worked_out_from_the_scenes()
    {
        CostumeTimeline.Reload();
        // The scene forAnn unlocks both q2 and q3, but its clothes are listed once, with the
        // earlier quest. The wig and the lost part are left out and reported below.
        Assert.Equal(
        [
            "Jacket/ann/coat q2 ChapterUnlock Unlock",
            "Pants/ann/jeans q2 ChapterUnlock Unlock",
            "Cosmetic/ben/hat q3 ChapterClear Unlock",
            "Jacket/ann/own q2 EpisodeClear Collect",
            "Jacket/ben/own q1 EpisodeClear Collect"
        ], CostumeTimeline.Items.Select(entry => $"{entry.Item} {entry.QuestId} {entry.OpenCondition} {entry.OpenType}"));
        content.Problems.Expect("CostumeTimeline");
        content.Problems.Expect("Invalid costume parts... wig");
        content.Problems.Expect("Parts not found... lost");
        content.Problems.Expect("broken.json is damaged");
        content.Problems.Expect("q2 broken");
        content.Problems.Expect("q1 nobody");
    }
}
