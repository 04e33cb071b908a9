/*
 * Builds a controller in two passes: first all states with their clips and behaviours, then the
 * links between them, which are looked up by name. A state either loads its clip by path or is
 * itself read as a clip by ClipFile. Unknown names are reported to the XmlFile and leave the link
 * empty or the behaviour out.
 */
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads &lt;Controller default="Closed"&gt; with its states.</summary>
internal static class ControllerFile
{
    public static EngineObject? Read(XmlFile file)
    {
        var controller = new AnimatorController();
        var clips = new List<AnimationClip>();
        // Each element adds exactly one state, so an index means the same in this list and in
        // States.
        var elements = file.Root.Elements("State").ToList();
        foreach (var element in elements)
        {
            var state = ReadState(file, element);
            controller.States.Add(state);
            if (!clips.Contains(state.Clip)) clips.Add(state.Clip);
        }
        controller.Clips = clips;
        // Runs after all states exist, as a state may name one that stands further down.
        for (var i = 0; i < elements.Count; i++)
            if (elements[i].Attribute("next") is { } next)
                controller.States[i].Next = Find(file, controller, next);
        // Without the attribute the first state is the default. A name that isn't found gives
        // null, not the first state.
        controller.Default = file.Root.Attribute("default") is { } first ? Find(file, controller, first) : controller.States.FirstOrDefault();
        return controller;
    }

    static AnimatorState? Find(XmlFile file, AnimatorController controller, XAttribute name)
    {
        var found = controller.States.Find(state => state.Name == name.Value);
        if (found == null) file.Error(name, $"there is no state {name.Value}");
        return found;
    }

    static AnimatorState ReadState(XmlFile file, XElement element)
    {
        AnimationClip? clip = null;
        if (element.Attribute("clip") is { } path && (clip = Resources.Load<AnimationClip>(path.Value)) == null)
            file.Error(path, $"there is no clip {path.Value}");
        // Also reached when the path above led to no clip, so the state has a clip object in any
        // case.
        clip ??= ClipFile.Read(file, element);

        // A loop attribute on the state overrules the clip's own setting, even with "false".
        var state = new AnimatorState(ClipFile.Text(element, "name"), clip)
        {
            Loop = element.Attribute("loop") == null ? clip.Loop : ClipFile.Flag(file, element, "loop"),
            Speed = ClipFile.Number(file, element, "speed", 1),
        };
        foreach (var child in element.Elements())
            if (child.Name.LocalName is not ("Curve" or "Event"))
                ReadBehaviour(file, child, state);
        return state;
    }

    static void ReadBehaviour(XmlFile file, XElement element, AnimatorState state)
    {
        if (ClassNames.StateBehaviour(element.Name.LocalName) is not { } type)
        {
            file.Error(element, $"there is no state behaviour {element.Name.LocalName}");
            return;
        }
        // The class is resolved once, while loading, but each call makes a new object and applies
        // the element's settings to it, so animators share none. The class needs a constructor
        // without parameters, which may be private.
        state.Behaviours.Add(() =>
        {
            var behaviour = (StateBehaviour)Activator.CreateInstance(type, nonPublic: true)!;
            new SettingReader(file, null).Apply(behaviour, element, null);
            return behaviour;
        });
    }
}
