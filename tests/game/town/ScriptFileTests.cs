using static Varnok.TownCutsceneAction;

namespace Varnok.Tests;

public sealed class ScriptFileTests : IDisposable
{
    const string BELL = "'Type': 'Sound', 'SoundName': 'Bell', 'Repeat': 1", NOW = "'Timing': 'Sequential', 'Delay': 0.0";
    const string ZERO = "{'x': 0.0, 'y': 0.0, 'z': 0.0}";

    readonly DataContent content = new();

    public void Dispose() => content.Dispose();

    static TownCutsceneData Read(params string[] actions)
    {
        var script = new TownCutsceneData();
        Assert.Null(script.TryRead(Scripts.Of(actions)));
        return script;
    }

    [Theory]
    [InlineData("'Type': 'Spawn', 'CharacterId': 'a', 'Position': {'X': 3, 'Y': 5}, 'Direction': 'LeftUp'", "'UseCellCenter':true,'Position':{'X':3.0,'Y':5.0}")]
    [InlineData(
        "'Type': 'Speech', 'CharacterId': 'a', 'BubbleType': 'Talk', 'Content': '', 'WithAnim': false, 'AnimType': 'Nope', 'ShowQuestNotice': true, 'QuestId': 'q1'",
        "'AnimType':'Aha','ShowQuestNotice':true,'QuestId':['q1'],'Timing':'Sequential','Delay':0.0,'ContentType':'Text','AnimRepeat':1")]
    [InlineData(
        $"'Type': 'Camera', 'Mode': '', 'CameraSize': 1.0, 'TargetPosition': {ZERO}, 'TargetCharacter': '', 'Offset': {ZERO}, 'ConversationTargets': ['a', 7]",
        "'ConversationTargets':['a',''],'Timing':'Sequential','Delay':0.0,'UseSpecificPosition':true")]
    [InlineData("'Type': 'Map', 'EpisodeId': 'Story01'", "'EpisodeId':'ZirizHouse','UseCameraSetting':false")]
    [InlineData("'Type': 'Map', 'EpisodeId': 'a'", "'Map':'','PreventUnlock':false,'UseTransition':false,'TransitionType':'Focus'")]
    [InlineData("'Type': 'Transition', 'DarkDuration': 1.0, 'NoticeTextKey': null", "'NoticeTextKey':'','UseIllustration':false,'Illustrations':[]")]
    [InlineData("'Type': 'Prop', 'PropChangeDataList': [{'ViewType': 'Prop', 'PropName': '', 'IsActive': true, 'Delay': 0.0}]", "'PropChangeDataList':[]")]
    [InlineData(BELL + ", 'Timing': 'immediate', 'Delay': 0.0", "'Timing':'Sequential'")]
    public void A_short_or_odd_action_is_written_back_complete(string action, string written) =>
        Assert.Contains(written.Replace('\'', '"'), Read(action).ToJson());

    [Theory]
    [InlineData($"{{{BELL}, {NOW}, 'Extra': 1}}]}}")]
    [InlineData($"{{'Type': 'Sound', 'Repeat': 1, 'SoundName': 'Bell', {NOW}}}]}}")]
    [InlineData($"{{{BELL}, 'Timing': 1, 'Delay': 0.0}}]}}")]
    [InlineData($"{{'Type': 'Transition', 'DarkDuration': 1.0, 'NoticeTextKey': '', 'UseIllustration': false, {NOW}}}]}}")]
    [InlineData($"{{'Type': 'Reward', 'RewardInfo': {{'Type': 'Cosmetic', 'CharacterId': 'a', 'RewardClothes': []}}, {NOW}}}]}}")]
    [InlineData("{'Type': 'Reward', 'RewardInfo': {'Type': 'Cloth', 'CharacterId': 'a', 'RewardClothes': ['coat'")]
    [InlineData("#!")]
    public void A_damaged_script_is_one_error_and_keeps_the_actions_before(string rest)
    {
        content.Text("Cutscene/TownCutscene/torn.json", $"{{'Actions': [{{{BELL}, {NOW}}}, {rest}".Replace('\'', '"'));
        var script = new TownCutsceneData();
        Assert.False(script.LoadFromName("torn"));
        Assert.Single(script.GetActionList());
        Assert.Equal(1, content.Problems.Expect("torn.json is damaged"));
    }

    [Theory]
    [InlineData("SIIS", "SII S")]
    [InlineData("IS", "I S")]
    [InlineData("SIEIDI", "SI E I DI")]
    public void Immediate_actions_join_what_is_not_exclusive(string timings, string groups)
    {
        const string LETTERS = "SIED";
        var script = new TownCutsceneData();
        foreach (var letter in timings) script.AddAction(new TownCutsceneSoundAction { Timing = (ActionTiming)LETTERS.IndexOf(letter) });
        Assert.Equal(groups, string.Join(' ', script.GetGroups().Select(group => string.Concat(group.Select(action => LETTERS[(int)action.Timing])))));
    }

    [Fact]
    public void Edits_wait_and_then_apply_in_their_order()
    {
        var script = Read(BELL, "'Type': 'Reward', 'RewardInfo': {'Type': 'Cloth', 'CharacterId': 'a', 'RewardClothes': ['coat']}");
        var actions = script.GetActionList();
        script.ReserveDelete(actions[0]);
        script.ReserveClone(actions[1]);
        script.ReserveInsert(ActionType.Speech, index: 0, new TownCutsceneMoveAction { CharacterId = "ann" });
        script.ReserveSwap(index: 0, toUpward: false);
        Assert.Equal(2, actions.Count);

        script.DoChangeAction();
        Assert.Equal(["Reward", "Speech ann", "Reward"], actions.Select(action => $"{action.Type} {action.GetCharacterIdOrEmpty()}".Trim()));
        ((ClothRewardInfo)((TownCutsceneRewardAction)actions[2]).RewardInfo!).RewardClothes.Clear();
        Assert.Contains("coat", script.ToJson());
    }

    [Fact]
    public void Dust_rises_at_every_other_cell_of_a_props_front_edges() =>
        Assert.Equal([new(10, 4), new(12, 4), new(10, 5)], TownCutscenePropAction.GetEffectPoints(new(10, 4), new(3, 2)));
}
