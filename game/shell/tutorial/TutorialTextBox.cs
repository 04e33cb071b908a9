using System.Collections;

namespace Varnok;

/// <summary>
/// The box in which a character explains something. To use it, spawn <see cref="TEMPLATE"/>, choose the speaker with <see
/// cref="SetGuide"/>, set the text, then the size, and activate the node. The character is removed when the node is deactivated.
/// </summary>
public class TutorialTextBox : EngineComponent
{
    public const string TEMPLATE = "UI/TutorialTextBox";

    const float CURSOR_TWEEN_TIME = 1.3f, CURSOR_WAY = 5;
    const float TEXTBOX_SCALE_TWEEN_TIME = 0.5f;
    const int FONT_SIZE_BASE = 35, SMALLEST_FONT_SIZE = 20;
    const float TEXT_MARGIN = 32, TEXT_GAP = 4;
    const float TUTORIAL_CHARACTER_RATIO = 1.0649351f;
    const int CHARACTER_SORTING_ORDER = 900;

    /// <summary>How high the area is in units of the character, whose head sticks out above the box; less so above a high one.</summary>
    const float CHARACTER_UNITS_IN_AREA = 3.5f, LARGEST_CHARACTER_SCALE = 60;

    static readonly (string[] Words, CharacterAnimation.AnimType Gesture)[] cheers =
    [
        (["와!", "환상", "굉장", "대단"], CharacterAnimation.AnimType.Clapping),
        (["훌륭", "휼륭", "좋아", "멋져"], CharacterAnimation.AnimType.Joy1),
    ];

    Chore? cursorChore, tweenChore;
    CompositeRigCharacter? compositeRigCharacter;

    /// <summary>The id of the character in the box; null when there is none.</summary>
    string? guideId;
    int sortingOrder;

    /// <summary>The id of the character for all boxes that are sized after this is set.</summary>
    public static string TutorialCharacterId { get => string.IsNullOrEmpty(field) ? "ziriz" : field; set; } = "";

    // These nodes are looked up, because a box is filled before its components wake and injection happens.
    RectTransform Tr => (RectTransform)Transform;
    RectTransform CharacterArea => Part("Character");
    RectTransform CursorImage => Part("CursorImage");
    Text Text => Part("Text").GetComponent<Text>()!;

    /// <summary>Makes the player's partner the speaker.</summary>
    /// <param name="textId">The id of the text as Ziriz says it.</param>
    /// <returns>The text in the words of the partner.</returns>
    public static string SetGuide(PartnerCharacter partner, string textId)
    {
        var isZiriz = partner == PartnerCharacter.Ziriz;
        TutorialCharacterId = isZiriz ? "ziriz" : "vudivu";
        return I18N.GetText(isZiriz ? textId : textId.Replace("tutorial_", "tutorial_vudivu_"));
    }

    /// <param name="fontSizeRate">The font size as a part of the normal one. A text that is too long for the box becomes smaller.</param>
    public void SetText(string text, float fontSizeRate)
    {
        TextExForLocalize.SetText(Text, text);
        Text.FontSize = Text.MaxSize = (int)MathF.Round(fontSizeRate * FONT_SIZE_BASE);
        Text.MinSize = Math.Min(SMALLEST_FONT_SIZE, Text.MaxSize);
    }

    public void SetRect(float x, float y)
    {
        Lay(new(x, y), TUTORIAL_CHARACTER_RATIO);
        guideId = TutorialCharacterId;
        if (Node.ActiveInHierarchy) CreateCharacter();
    }

    public void SetRectWithoutCharacter(float x, float y) => Lay(new(x, y), characterRatio: 0);

    public void SetCursorBlink(bool flag)
    {
        cursorChore?.Cancel();
        CursorImage.SetActive(flag);
        if (flag) cursorChore = Chore.Execute(CursorChore);
    }

    /// <summary>Switches on the area that takes taps anywhere on the screen.</summary>
    public void SetTouchEnable(bool flag) => Part("Touch").SetActive(flag);

    /// <summary>Sets the drawing order of the character, until the box gets another size.</summary>
    public void SetCharacterSortingOrder(int order)
    {
        sortingOrder = order;
        compositeRigCharacter?.SortingOrder = order;
    }

    public void PlayTween()
    {
        tweenChore?.Cancel();
        tweenChore = Chore.Execute(TweenAnimation.PlayTween, TweenAnimation.Scale(Tr, Vector3.Zero, Vector3.One, TEXTBOX_SCALE_TWEEN_TIME, Easing.BackOut));
        // The touch that closes the box would miss a small one.
        tweenChore.WhenFailed(() => Tr.LocalScale = Vector3.One);
    }

    public IEnumerator PlayTweenYield()
    {
        PlayTween();
        while (tweenChore!.IsExecuting) yield return WaitFor.Update();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (guideId != null) CreateCharacter();
        if (CursorImage.Node.ActiveSelf) SetCursorBlink(true);
    }

    protected override void OnDisable() => OnCleanup();

    protected override void OnCleanup()
    {
        cursorChore?.Cancel();
        tweenChore?.Cancel();
        DestroyCharacter();
    }

    RectTransform Part(string name) => (RectTransform)Transform.FindBelow(name)!;

    void Lay(Vector2 size, float characterRatio)
    {
        DestroyCharacter();
        sortingOrder = CHARACTER_SORTING_ORDER;
        Tr.LocalScale = Vector3.One;
        Tr.SizeDelta = size;
        var (area, text) = (CharacterArea, Part("Text"));
        area.SizeDelta = area.SizeDelta with { X = area.Rect.height * characterRatio };
        text.OffsetMin = text.OffsetMin with { X = Math.Max(area.OffsetMax.X + TEXT_GAP, TEXT_MARGIN) };
    }

    /// <summary>Adds the character, with its hips at the lower edge of its area, where the mask ends.</summary>
    void CreateCharacter()
    {
        // Characters aren't available when a stage runs without the rest of the game.
        if (GameSystem.FindModule<UICharacterManager>() == null) return;
        var area = CharacterArea;
        var mask = Part("Mask");
        var size = area.Rect.Size;
        mask.LocalScale = new(2 * size / mask.GetComponent<SpriteMask>()!.Sprite!.Bounds.Size.X, 1);
        mask.LocalPosition = new(area.Rect.Center.X, area.Rect.yMin + size.Y, 0);

        var scale = Math.Min(size.Y / CHARACTER_UNITS_IN_AREA, LARGEST_CHARACTER_SCALE);
        var guide = UICharacterManager.Create(guideId!, Vector3.One, Vector3.Zero, flipX: false, sortingOrder, area, worldPositionStays: false);
        var hips = guide.GetRigCharacter().Skeleton.FindBone(CharacterParts.PELVIS)!.Point;
        guide.Tr.LocalScale = new(scale, scale, 1);
        guide.Tr.LocalPosition = new(new Vector2(area.Rect.Center.X, area.Rect.yMin) - hips * scale, 0);
        guide.SetClippingAttachment(isActive: true, ClippingType.UPPER_PELVIS_CLIPPING);
        compositeRigCharacter = guide;
        SetRigAnimation(guide);
    }

    void SetRigAnimation(CompositeRigCharacter guide)
    {
        var standing = CharacterAnimation.GetClipName(CharacterAnimation.AnimType.Standing);
        var (words, gesture) = Array.Find(cheers, cheer => cheer.Words.Any(Text.Value.Contains));
        if (words == null)
        {
            guide.Play(standing, loop: true);
            return;
        }
        guide.Play(CharacterAnimation.GetClipName(gesture), loop: false);
        guide.QueueAtTail(standing, loop: true, delay: 0);
    }

    void DestroyCharacter()
    {
        if (compositeRigCharacter is { IsInitialized: true }) UICharacterManager.Cleanup(compositeRigCharacter);
        compositeRigCharacter = null;
        guideId = null;
    }

    IEnumerator CursorChore()
    {
        var cursor = CursorImage;
        for (var start = Time.Now; cursor;)
        {
            // The cursor moves up in the same way as down, only backwards.
            var down = EngineMath.PingPong(2 * (Time.Now - start) / CURSOR_TWEEN_TIME, 1);
            cursor.AnchoredPosition = new(0, -CURSOR_WAY * Easing.QuartIn(down));
            yield return WaitFor.Update();
        }
    }
}
