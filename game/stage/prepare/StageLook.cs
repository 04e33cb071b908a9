namespace Varnok;

/// <summary>What the screens before a stage draw alike: its goals, and whether it is a hard one.</summary>
public static class StageLook
{
    static readonly Color hardRim = new Color32(0x35, 0x1e, 0x70, 0xff);

    /// <summary>Gives a text the rim and shadow that suit the violet of a hard stage, or else its usual ones.</summary>
    public static void ShowRim(Text text, bool isHard, Color usual)
    {
        text.GetComponent<TextOutline>()!.Color = isHard ? hardRim : usual;
        text.GetComponent<TextShadow>()?.Color = isHard ? hardRim : usual;
    }

    /// <param name="parts">Nodes with the children "Normal" and "Hard".</param>
    public static void ShowDifficulty(Transform root, bool isHard, params ReadOnlySpan<string> parts)
    {
        foreach (var part in parts)
        {
            root.SetChildActiveByPath(part + "/Normal", !isHard);
            root.SetChildActiveByPath(part + "/Hard", isHard);
        }
        root.SetChildActiveByPath("HardLevelTag", isHard);
    }

    /// <summary>False when there is no such objective, and the picture shall be hidden.</summary>
    /// <param name="picture">Has the children "CountFrame" and "CountFrame/CountText".</param>
    public static bool ShowObjective(Image picture, ObjectiveInfo objective)
    {
        if (objective.ObjectiveType == ObjectiveType.None) return false;
        picture.Sprite = Objective.GetSprite(objective);
        picture.Transform.SetChildActiveByPath("CountFrame", objective.ObjectiveValue > 0);
        picture.Transform.FindChildByPath<Text>("CountFrame/CountText")!.Value = $"{objective.ObjectiveValue}";
        return true;
    }
}
