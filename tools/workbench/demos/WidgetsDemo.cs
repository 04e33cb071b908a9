/*
 * Prints a console line for each event of the widgets below its node, and shows a list of the
 * numbers 1 to 100. The list holds only data; a row gets its look when SetData hands it a number.
 */
namespace Workbench;

/// <summary>Prints on the console what the widgets below it report, and how the program ends.</summary>
sealed class WidgetsDemo : ScriptComponent
{
    protected override void OnStart()
    {
        foreach (var button in All<Button>()) button.Clicked += () => Say(button, "clicked");
        foreach (var toggle in All<Toggle>()) toggle.Changed += on => Say(toggle, on ? "on" : "off");
        foreach (var slider in All<Slider>()) slider.Changed += value => Say(slider, $"{value:0.0}");
        foreach (var field in All<InputField>()) field.EditEnded += text => Say(field, $"\"{text}\"");
        foreach (var dropdown in All<Dropdown>()) dropdown.Changed += index => Say(dropdown, dropdown.Options[index].Text);
    }

    protected override void OnQuit() => Say(this, nameof(OnQuit));
    protected override void OnDestroy() => Say(this, nameof(OnDestroy));

    static void Say(Component who, string what) => Console.WriteLine($"{who.Name}: {what}");

    List<T> All<T>() where T : class
    {
        var found = new List<T>();
        // Inactive children are searched too, so a widget that is hidden at the start still
        // reports once it is shown.
        GetComponentsInChildren(found, inactiveToo: true);
        return found;
    }
}

/// <summary>A list with a hundred rows, of which only the visible ones exist.</summary>
sealed class DemoList : ListView<DemoRow, int>
{
    protected override void OnStart() => Data.AddRange(Enumerable.Range(1, 100));
}

sealed class DemoRow : ListItem<int>
{
    public List<Sprite> Icons { get; set; } = [];
    public Image? Icon { get; set; }
    public Text? Label { get; set; }

    /// <summary>
    /// The icons repeat in a cycle: with three of them, row 4 shows Icons[1]. Icons must not be
    /// empty, since the remainder by zero throws, and Label and Icon must be set before.
    /// </summary>
    public override void SetData(int number) => (Name, Label!.Value, Icon!.Sprite) = ($"Row{number}", $"Row {number}", Icons[number % Icons.Count]);
}
