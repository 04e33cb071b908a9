/*
 * Builds a row for each listed variable when the window first opens, then passes changes both ways
 * between rows and watcher. An edit in a row arrives as an input event whose filter leads back to
 * the variable's full name, and goes on to the watcher. A change that the watcher reports redraws
 * the row of that name. Both ways look the name up in variableInfoes, so they do nothing until
 * DeployVariables has filled it.
 */
namespace Varnok;

// The part of the menu with the tab of variables. It shows those that are marked for the screen or have a range.
public partial class DebugMenuCanvasController
{
    [SceneObject(ROOT + "/VariableTab/Content")] readonly RectTransform variableContainerTr = null!;

    readonly Dictionary<string, VariableInfo> variableInfoes = [];
    bool isDeployedVariables;

    readonly record struct VariableInfo(DevVariable Variable, SceneNode SceneNodeObj);

    void DeployVariables()
    {
        // ToggleWindow calls this at every opening. Unlike the command buttons, the rows are kept,
        // so a second pass would add each of them again.
        if (isDeployedVariables) return;
        isDeployedVariables = true;
        foreach (var variable in GameSystem.Watcher.DevVariables.Where(variable => variable.ShouldScreenBinded || variable.SliderInfo.IsRanged))
        {
            var row = MakeRow(variable);
            // The event name ends up in the filter of the row's input events, so it has to equal
            // the key in variableInfoes.
            EngineAssistant.SetEventName(row.Transform.FindDownward<Selectable>()!, variable.FullName);
            row.Transform.FindChildByName<Text>("NameLabel")!.Value = variable.FullName;
            SetCurrentValue(row, variable);
            row.SetActive(true);
            variableInfoes[variable.FullName] = new(variable, row);
        }
    }

    SceneNode MakeRow(DevVariable variable)
    {
        var isInt = variable.Reference.IsInt;
        var range = variable.SliderInfo;
        // Bools are tested first, so one with a range still gets a toggle and no slider.
        if (variable.Reference.IsBool) return TemplatePool.Instantiate("UI/DevVariableToggleTemplate", variableContainerTr, variable.FullName)!;
        if (!range.IsRanged)
        {
            var inputRow = TemplatePool.Instantiate("UI/DevVariableInputTemplate", variableContainerTr, variable.FullName)!;
            inputRow.Transform.FindChildByName<InputField>("InputField")!.Content = isInt ? ContentType.Integer : ContentType.Decimal;
            return inputRow;
        }
        var sliderRow = TemplatePool.Instantiate("UI/DevVariableSliderTemplate", variableContainerTr, variable.FullName)!;
        var slider = sliderRow.Transform.FindChildByName<Slider>("Slider")!;
        slider.WholeNumbers = isInt;
        slider.Min = isInt ? range.IntMin : range.FloatMin;
        slider.Max = isInt ? range.IntMax : range.FloatMax;
        return sliderRow;
    }

    /// <summary>Shows a variable's present value. This mustn't send events, because they would count as edits.</summary>
    static void SetCurrentValue(SceneNode row, DevVariable variable)
    {
        var value = variable.Reference;
        // The control found in the row decides how the value is written, so a new template in
        // MakeRow needs a case here.
        switch (row.Transform.FindDownward<Selectable>())
        {
            case Toggle toggle:
                toggle.SetQuietly(value.BoolValue);
                // The quiet change sends no event that the knob could react to, so it is moved
                // explicitly.
                toggle.GetComponent<ToggleKnob>()!.Follow();
                break;
            case Slider slider:
                slider.SetQuietly(value.FloatValue);
                row.Transform.FindChildByName<Text>("ValueLabel")!.Value = value.IsInt ? $"{value.IntValue}" : value.FloatValue.ToString(variable.SliderInfo.FormatString);
                break;
            case InputField field:
                field.SetQuietly(value.StringValue ?? "");
                break;
        }
    }

    /// <summary>
    /// The filter "DebugMenuCanvas/VariableTab/UIOptions.ShowFps" yields the name
    /// "UIOptions.ShowFps". The input handlers below have no filter of their own, so controls
    /// elsewhere report to them too; those give null here and are ignored.
    /// </summary>
    DevVariable? VariableOf(MessageBase edit) =>
        FilterHelper.ExtractPrefixed(edit.Filter, CANVAS + "/VariableTab/") is { } name && variableInfoes.TryGetValue(name, out var info) ? info.Variable : null;

    void Refresh(MessageBase change)
    {
        // Changes of variables without a row are skipped. Nothing is lost before the first
        // opening, because DeployVariables reads the values as they are then.
        if (change.Filter is string name && variableInfoes.TryGetValue(name, out var info)) SetCurrentValue(info.SceneNodeObj, info.Variable);
    }

    [Handler]
    void Handler(InputAssistant.BoolValueChanged msg)
    {
        if (VariableOf(msg) is { } variable) GameSystem.Watcher.EditVariable(variable.FullName, msg.Value);
    }

    [Handler]
    void Handler(InputAssistant.FloatValueChanged msg)
    {
        if (VariableOf(msg) is { } variable) GameSystem.Watcher.EditVariable(variable.FullName, msg.Value);
    }

    [Handler]
    void Handler(InputAssistant.EditEnded msg)
    {
        if (VariableOf(msg) is { } variable) GameSystem.Watcher.EditVariable(variable.FullName, msg.Value);
    }

    [Handler] void Handler(Watcher.BoolChanged msg) => Refresh(msg);
    [Handler] void Handler(Watcher.IntChanged msg) => Refresh(msg);
    [Handler] void Handler(Watcher.FloatChanged msg) => Refresh(msg);
}
