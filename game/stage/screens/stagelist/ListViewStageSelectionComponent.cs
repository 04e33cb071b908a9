/*
 * Shows one stage in a row and passes clicks on to the list around it. SetData keeps the stage's
 * id in Name, from which the click handler reads it.
 */
namespace Varnok;

/// <summary>A row in the list of stages. Its name is the id of the stage.</summary>
public class ListViewStageSelectionComponent : ListItem<ListViewStageSelectionDescription>
{
    ListViewStageSelection List => GetComponentInParent<ListViewStageSelection>()!;

    public override void SetData(ListViewStageSelectionDescription data)
    {
        Name = data.Stage;
        (string Part, string Value)[] texts =
        [
            ("Stage", data.Stage), ("Turn", data.Turn), ("ColorCount", data.ColorCount), ("Screen", data.Screen), ("ScreenSize", data.ScreenSize),
            ("ObjectiveTitle1", data.ObjectiveTitle1), ("ObjectiveValue1", data.ObjectiveValue1),
            ("ObjectiveTitle2", data.ObjectiveTitle2), ("ObjectiveValue2", data.ObjectiveValue2),
        ];
        foreach (var (part, value) in texts) Transform.FindBelow(part)!.GetComponent<Text>()!.Value = value;
        ShowIcon("ObjectiveIcon1", data.ObjectiveIcon1);
        ShowIcon("ObjectiveIcon2", data.ObjectiveIcon2);
        // The list holds the mark and the row only reads it here, so a row shows a changed mark
        // when its data is set again.
        Transform.FindBelow("Marked")!.SetActive(List.MarkedStage == data.Stage);
    }

    /// <summary>
    /// Name is read at the click, so a row that was given another stage reports the new one.
    /// </summary>
    protected override void OnWake() => GetComponent<Button>()!.Clicked += () => List.Select(Name);

    void ShowIcon(string part, Sprite? sprite)
    {
        var icon = Transform.FindBelow(part)!.GetComponent<Image>()!;
        icon.Sprite = sprite;
        icon.SetActive(sprite != null);
    }
}
