namespace Varnok;

/// <summary>A list of stages, of which one can be marked.</summary>
public class ListViewStageSelection : ListView<ListViewStageSelectionComponent, ListViewStageSelectionDescription>
{
    /// <summary>Raised when a row is clicked, with this list and the id of the stage.</summary>
    public event Action<ListViewStageSelection, string>? Selected;

    public string? MarkedStage { get; private set; }

    public void Select(string stageId) => Selected?.Invoke(this, stageId);

    public void Mark(string? stageId)
    {
        MarkedStage = stageId;
        Refresh();
    }
}
