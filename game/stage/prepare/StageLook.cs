namespace Varnok;

/// <summary>Draws what the dialogs before a stage have in common: its goals, and the style of hard stages.</summary>
public static class StageLook
{
    static readonly Color hardRim = new Color32(0x35, 0x1e, 0x70, 0xff);

    /// <summary>Sets the outline and shadow of a text: violet for a hard stage, otherwise the usual colour.</summary>
    public static void ShowRim(Text text, bool isHard, Color usual)
    {
        text.GetComponent<TextOutline>()!.Color = isHard ? hardRim : usual;
        text.GetComponent<TextShadow>()?.Color = isHard ? hardRim : usual;
    }

    /// <param name="parts">The paths of nodes that have the children "Normal" and "Hard".</param>
    public static void ShowDifficulty(Transform root, bool isHard, params ReadOnlySpan<string> parts)
    {
        foreach (var part in parts)
        {
            root.SetChildActiveByPath(part + "/Normal", !isHard);
            root.SetChildActiveByPath(part + "/Hard", isHard);
        }
        root.SetChildActiveByPath("HardLevelTag", isHard);
    }

    /// <summary>Shows a goal. Returns false when there is none, so that the caller can hide the picture.</summary>
    /// <param name="picture">An image with the children "CountFrame" and "CountFrame/CountText".</param>
    public static bool ShowObjective(Image picture, ObjectiveInfo objective)
    {
        if (objective.ObjectiveType == ObjectiveType.None) return false;
        picture.Sprite = Objective.GetSprite(objective);
        picture.Transform.SetChildActiveByPath("CountFrame", objective.ObjectiveValue > 0);
        picture.Transform.FindChildByPath<Text>("CountFrame/CountText")!.Value = $"{objective.ObjectiveValue}";
        return true;
    }
}
