using System.Collections;

namespace Varnok;

/// <summary>
/// Copies an icon, lets a routine move the copy, and removes the copy however that ends. Does nothing when the icon is gone before the
/// delay is over.
/// </summary>
sealed class IconFlight(Transform? source, Transform parent, float delay, Func<RectTransform, IEnumerator> fly) : ChoreBase
{
    RectTransform? copy;

    /// <summary>Whether the icon still exists: neither destroyed nor back in its pool.</summary>
    public static bool IsThere([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] Transform? icon) =>
        icon && !icon.IsChildOf(TemplatePool.PoolObject.Transform);

    protected override IEnumerator Start()
    {
        if (delay > 0) yield return WaitFor.GameSeconds(delay);
        if (!IsThere(source) || source is not RectTransform icon || !parent) yield break;
        copy = Copy(icon);
        yield return fly(copy);
    }

    protected override void End(Chore chore)
    {
        if (copy) SceneNodeEx.Destroy(copy.Node);
        copy = null;
    }

    /// <summary>Copies the icon at the same place and in the same size. The copy lets clicks through.</summary>
    RectTransform Copy(RectTransform icon)
    {
        var twin = EngineObject.Instantiate(icon, parent);
        twin.AnchorMin = twin.AnchorMax = new(0.5f);
        twin.SizeDelta = icon.Rect.Size;
        twin.LocalScale = new(icon.WorldScale.AsVector2() / parent.WorldScale.AsVector2(), 1);
        twin.Position = icon.Position;
        twin.GetOrAddComponent<CanvasGroup>().BlocksRaycasts = false;
        twin.SetActive(true);
        return twin;
    }
}
