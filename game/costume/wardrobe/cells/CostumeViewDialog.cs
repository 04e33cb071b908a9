using System.Collections;

namespace Varnok;

/// <summary>Shows one or two characters on a small stage, in the costumes of an offer or event.</summary>
public class CostumeViewDialog : Dialog
{
    /// <summary>How far the stage moves up, and how much the frame grows down, when there is a description.</summary>
    const float DESC_LIFT = 20, DESC_HEIGHT = 64;

    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas dialogCanvas = null!;

    readonly List<CompositeRigCharacter> characters = [];
    readonly List<CharacterAnimation> charAnims = [];
    readonly List<Chore> animChores = [];
    List<UICharacterInfo> charInfos = [];
    string? descTextKey;

    public override string TemplateName => "UI/CostumeViewDialog";

    /// <param name="descTextKey">The id of the description's text; null or empty for none.</param>
    public static CostumeViewDialog Show(string? descTextKey, List<UICharacterInfo> charInfoList, DialogOptions options)
    {
        var dialog = new CostumeViewDialog { descTextKey = descTextKey, charInfos = charInfoList, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        var hasDesc = !string.IsNullOrEmpty(descTextKey);
        Tr.SetChildActiveByName("Desc", hasDesc);
        if (hasDesc)
        {
            Tr.FindChildByPath<UILocalize>("Desc/Text")!.SetText(descTextKey!);
            Tr.FindChildByName<RectTransform>("Panel")!.AnchoredPosition = new(0, DESC_LIFT);
            Tr.FindChildByName<RectTransform>("Frame")!.OffsetMin = new(0, -DESC_HEIGHT);
        }

        string[] holders = charInfos.Count switch { 1 => ["CharacterCenter"], 2 => ["CharacterLeft", "CharacterRight"], _ => [] };
        // Positions can be measured only while the dialog is active.
        Tr.SetActive(true);
        for (var i = 0; i < holders.Length; i++) AddCharacter(Tr.FindChildByName<RectTransform>(holders[i])!, charInfos[i]);
        Tr.SetActive(false);
        return true;
    }

    protected override void OnCleanup()
    {
        animChores.CancelAndClearAll();
        foreach (var animation in charAnims) animation.Cleanup();
        foreach (var character in characters) UICharacterManager.Cleanup(character);
        charAnims.Clear();
        characters.Clear();
        // The dialog has lost its placeholders for characters, so it is destroyed instead of being reused.
        if (Tr) EngineObject.DestroyNow(Tr.Node);
        base.OnCleanup();
    }

    /// <summary>Plays random poses again and again to show a costume.</summary>
    internal static IEnumerator Pose(CharacterAnimation animation)
    {
        while (true)
        {
            if (animation.PlayRandom(CharacterAnimation.AnimGroup.DressRoom, queueAtTail: false))
                yield return WaitFor.Message<CharacterAnimation.AnimationCompleted>(animation);
            if (!animation.Play(CharacterAnimation.AnimType.Standing, isLoop: false)) yield break;
            yield return WaitFor.Message<CharacterAnimation.AnimationCompleted>(animation);
        }
    }

    void AddCharacter(RectTransform holder, UICharacterInfo info)
    {
        var character = UICharacterManager.CharacterReplace(holder, info, dialogCanvas, dialogCanvas.SortingOrder + 1 + holder.SiblingIndex);
        var animation = new CharacterAnimation();
        animation.Initialize(character);
        characters.Add(character);
        charAnims.Add(animation);
        animChores.ExecuteAndAdd(Pose, animation);
    }

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Close);
}
