using System.Collections;

namespace Varnok;

// The part of a tool's button that shows its state, with the nodes of the template "UI/ItemButton".
public abstract partial class ItemButton
{
    const float FOCUS_GROWTH = 0.125f;
    const float MASK_ALPHA = 0.8f;
    const float FAINTEST_GLOW = 0.45f;

    static readonly Color lockedColor = new(0.72f, 0.72f, 0.72f);

    [Managed] Chore activeTweenChore = null!;
    [Managed] Chore focusingTweenChore = null!;

    public bool ShowArrow
    {
        get => Part("Arrow").Node.ActiveSelf;
        private set => Part("Arrow").SetActive(value);
    }

    void SetupLook()
    {
        activeTweenChore = Chore.Create(Glow);
        focusingTweenChore = Chore.Create(Swell);
        ShowArrow = false;
        Show();
    }

    Transform Part(string name) => RootTr.FindBelow(name)!;
    Image ImageOf(string name) => Part(name).GetComponent<Image>()!;

    void Show()
    {
        var hasNumber = !IsInfinity && Count > 0;
        Part("CountPanel").SetActive(!IsLocked && !IsActive);
        Part("Plate").SetActive(hasNumber);
        Part("Count").SetActive(hasNumber);
        Part("Count").GetComponent<Text>()!.Value = $"{Count}";
        Part("Infinity").SetActive(IsInfinity);
        Part("Plus").SetActive(!IsOwned);
        Part("Locked").SetActive(IsLocked);
        Part("Glow").SetActive(IsActive);
        Part("Fx").SetActive(IsFocusing && !IsActive);
        if (!IsFocusing) RootTr.LocalScale = Vector3.One;
        ShowMask(IsMasked ? MASK_ALPHA : 0);
    }

    /// <summary>Darkens the button by this much. A locked one loses its grey and its lock meanwhile, as the mask replaces them.</summary>
    void ShowMask(float alpha)
    {
        RootTr.GetComponent<CanvasGroup>()!.BlocksRaycasts = !IsMasked;
        Part("ItemButtonMask").SetActive(IsMasked);
        Part("ItemButtonMask").GetComponent<CanvasGroup>()!.Alpha = alpha;
        ImageOf("Locked").Color = Color.White.WithAlpha(1 - Math.Min(alpha / MASK_ALPHA, 1));
        ImageOf("ItemButton").Color = ImageOf("Icon").Color = IsLocked ? Color.Lerp(lockedColor, Color.White, alpha) : Color.White;

        // The signs for number, plus and endless have different shapes, so they fade instead of being covered.
        Part("CountPanel").GetComponent<CanvasGroup>()!.Alpha = 1 - alpha;
    }

    static void Run(Chore chore, bool isOn)
    {
        if (isOn) chore.Execute();
        else chore.Cancel();
    }

    /// <summary>Returns a value that goes from 0 to 1 and back once a second.</summary>
    static float Pulse(float since) => Easing.CubicOut(2 * EngineMath.PingPong(Time.Now - since, 0.5f));

    IEnumerator Glow()
    {
        var glow = Part("Glow").GetComponent<CanvasGroup>()!;
        for (var start = Time.Now; ;)
        {
            glow.Alpha = float.Lerp(FAINTEST_GLOW, 1, Pulse(start));
            yield return WaitFor.Update();
        }
    }

    IEnumerator Swell()
    {
        for (var start = Time.Now; ;)
        {
            RootTr.LocalScale = new(new Vector2(1 + FOCUS_GROWTH * Pulse(start)), 1);
            yield return WaitFor.Update();
        }
    }

    [Handler]
    void Handler(Focusing.FocusingBegin msg)
    {
        IsMasked |= IsHiddenBy(msg);
        Show();
    }

    [Handler]
    void Handler(Focusing.FocusingUpdate msg)
    {
        if (IsMasked) ShowMask(msg.Alpha);
    }

    [Handler]
    void Handler(Focusing.FocusingEnd msg)
    {
        IsMasked = false;
        Show();
    }

    [Handler] void Handler(StageTutorial.DrawArrowBegin msg) => ShowArrow |= IsPointedAtBy(msg);
    [Handler] void Handler(StageTutorial.DrawArrowEnd msg) => ShowArrow = false;
}
