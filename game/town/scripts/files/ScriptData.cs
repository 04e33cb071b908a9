using Newtonsoft.Json;

namespace Varnok;

/// <summary>A script as in its file: { "Actions": [...] }, each action with "Type" first and its other keys in a fixed order.</summary>
/// <typeparam name="TType">The kinds of action.</typeparam>
public abstract class ScriptData<TAction, TType>(string folder) where TAction : ScriptAction where TType : struct, Enum
{
    readonly List<TAction> actionList = [];
    readonly Queue<ChangeActionData> changeActionQueue = new();

    public enum ChangeActionType { Delete, Clone, Swap, Insert, Paste }

    /// <summary>An edit that waits for <see cref="DoChangeAction"/>, as an editor requests it while it goes through the list.</summary>
    public readonly record struct ChangeActionData(ChangeActionType Type, TAction? Action = null, int Index = 0, bool ToUpward = false);

    /// <summary>Sent when an edit was applied.</summary>
    public class ActionChanged : MessageBase;

    public List<TAction> GetActionList() => actionList;

    public void Initialize()
    {
        actionList.Clear();
        changeActionQueue.Clear();
    }

    public bool LoadFromName(string fileName) => LoadFromFile($"{folder}{fileName}.json");

    /// <summary>Reads a script. If the file is missing or damaged, logs that, keeps the actions before that and returns false.</summary>
    public bool LoadFromFile(string path)
    {
        if (ResourcesEx.LoadText(path) is not { Length: > 0 } text)
        {
            EngineConsole.Error($"The script {Path.GetFileName(path)} is missing or empty");
            return false;
        }
        if (TryRead(text) is not { } damage) return true;
        EngineConsole.Error($"The script {Path.GetFileName(path)} is damaged after {actionList.Count} actions: {damage}");
        return false;
    }

    /// <summary>Replaces this script with the one in the text. Returns what is wrong with it, or null when all could be read.</summary>
    public string? TryRead(string text)
    {
        Initialize();
        try
        {
            using var reader = new JsonTextReader(new StringReader(text));
            reader.Read();
            Deserialize(reader);
            return null;
        }
        catch (Exception e) when (e is JsonException or OverflowException)
        {
            return e.Message;
        }
    }

    public void SaveToFile(string path) => ResourcesEx.SaveTextFile(path, ToJson());

    public string ToJson()
    {
        var text = new StringWriter();
        using (var writer = new JsonTextWriter(text)) Serialize(writer);
        return text.ToString();
    }

    public void Serialize(JsonWriter writer)
    {
        writer.StartObject();
        writer.ObjectArrayProperty("Actions", actionList, action =>
        {
            writer.PropertyEnum("Type", TypeOf(action));
            action.Members(new(writer));
        });
        writer.EndObject();
    }

    public void Deserialize(JsonReader reader)
    {
        reader.StartObject();
        reader.StartArrayProperty("Actions");
        while (!reader.TryEndArray())
        {
            reader.StartObject();
            reader.PropertyEnum("Type", out TType type);
            var action = MakeAction(type, baseAction: null);
            action.Members(new(reader));

            // Leaving the object also reads what follows, which may be damaged. The action itself is complete, so it is added before.
            if (reader.TokenType == JsonToken.EndObject) actionList.Add(action);
            reader.EndObject();
        }
        reader.EndObject();
    }

    /// <param name="baseAction">An action whose character the new one takes over, if its kind has one.</param>
    public abstract TAction MakeAction(TType actionType, TAction? baseAction);

    public void AddAction(TAction action) => actionList.Add(action);
    public void AddAction(TType actionType) => AddAction(MakeAction(actionType, baseAction: null));

    public void ReserveDelete(TAction action) => changeActionQueue.Enqueue(new(ChangeActionType.Delete, action));
    public void ReserveClone(TAction action) => changeActionQueue.Enqueue(new(ChangeActionType.Clone, action));
    public void ReservePaste(TAction action) => changeActionQueue.Enqueue(new(ChangeActionType.Paste, action));
    public void ReserveSwap(int index, bool toUpward) => changeActionQueue.Enqueue(new(ChangeActionType.Swap, Index: index, ToUpward: toUpward));

    public void ReserveInsert(TType actionType, int index, TAction? baseAction) =>
        changeActionQueue.Enqueue(new(ChangeActionType.Insert, MakeAction(actionType, baseAction), index));

    /// <summary>Applies the reserved edits in their order. One with a wrong index throws, and stays reserved with those after it.</summary>
    public void DoChangeAction()
    {
        while (changeActionQueue.TryPeek(out var change))
        {
            Apply(change);
            changeActionQueue.Dequeue();
            new ActionChanged().Dispatch();
        }
    }

    protected abstract TType TypeOf(TAction action);

    protected abstract TAction CloneOf(TAction action);

    void Apply(ChangeActionData change)
    {
        switch (change)
        {
            case { Type: ChangeActionType.Delete, Action: { } action }:
                actionList.Remove(action);
                break;
            case { Type: ChangeActionType.Clone, Action: { } action } when actionList.IndexOf(action) is >= 0 and var index:
                actionList.Insert(index + 1, CloneOf(action));
                break;
            case { Type: ChangeActionType.Swap, Index: var index }:
                var other = change.ToUpward ? index - 1 : index + 1;
                (actionList[index], actionList[other]) = (actionList[other], actionList[index]);
                break;
            case { Type: ChangeActionType.Insert, Action: { } action }:
                actionList.Insert(change.Index, action);
                break;
            case { Type: ChangeActionType.Paste, Action: { } action }:
                actionList.Add(action);
                break;
        }
    }
}
