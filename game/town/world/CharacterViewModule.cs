using System.Collections;

namespace Varnok;

/// <summary>Creates and keeps all characters on the map that is shown.</summary>
public partial class CharacterViewModule : Module
{
    public const float CHARACTER_VISIBLE_DURATION = 0.2f;
    public const string DEFAULT_CHARACTER_ID = StoryStorage.FIRST_CHARACTER;

    /// <summary>The ids of the two partners, who are the main characters.</summary>
    public static readonly IReadOnlyList<string> MAIN_CHARACTER_LIST = [DEFAULT_CHARACTER_ID, "vudivu"];

    [SceneObject("2DRoot/CharacterView")] readonly SceneNode view = null!;

    [Managed] Chore? pauseChore, fadeChore;

    readonly List<Character> characters = [];

    public class SetCharactersStateCall : MessageBase
    {
        public Character.State State;
    }

    /// <summary>Fades all characters in or out.</summary>
    public class SetCharacterVisibleCall : MessageBase
    {
        public bool Status, Immediately;
        public float Duration = CHARACTER_VISIBLE_DURATION, Delay;
    }

    // This module dresses the characters.
    [Requirement] public WardrobeModule WardrobeModule { get; private set; } = null!;

    // The town's module is registered after this one and leaves before it, so it can't be injected.
    static TownModule? Town => GameSystem.FindModule<TownModule>();

    public override void Update() => EntitySystem.Update<Character>();

    public override void LastUpdate()
    {
        foreach (var character in characters) character.UpdateSpeech();
    }

    public override void OnUnregistering() => ClearViewModule(doSaveMainCharacterArrangement: true);

    /// <summary>Returns the node that has the characters as children.</summary>
    public SceneNode GetViewObject() => view;

    public List<Character> GetCharacters() => characters;

    /// <param name="figure">A figure from <see cref="TownCharacter.CreateObject"/>, which belongs to the character from now on.</param>
    public Character? CreateCharacter(string characterId, CompositeRigCharacter? figure)
    {
        if (figure == null)
        {
            EngineConsole.Warning($"CharacterViewModule.CreateCharacter: {characterId} has no figure");
            return null;
        }
        var character = new Character();
        if (!character.Initialize(characterId, figure)) return null;
        characters.Add(character);
        character.UpdateCellPosition();
        return character;
    }

    /// <summary>Creates a character whom the map doesn't list, at a point of the grid.</summary>
    public Character? CreateCharacter(string characterId, PointF position) =>
        CreateCharacter(characterId, new TownCharacter { Name = characterId, Position = GridMap.TransCellToWorldCoord(position) }.CreateObject(view.Transform));

    public Character? FindCharacter(string characterId)
    {
        // This is a loop without a lambda, because the draw order calls it at every step of a character, and a lambda would allocate
        // memory.
        foreach (var character in characters)
            if (character.CharacterId == characterId)
                return character;
        return null;
    }

    public Character? FindCharacterByCellPosition(PointI cell) => characters.Find(character => character.CellPosition == cell);

    public Character? FindCharacterByCellMoveDestination(PointI cell) => characters.Find(character => character.CellMoveDestination == cell);

    /// <summary>Finds the character at a point of the world; the one in front if there are several.</summary>
    public Character? FindCharacterByContainedPoint(Vector2 point) =>
        characters.Where(character => character.CheckRectContainsPoint(point)).MaxBy(character => character.GetSortingOrder());

    public bool IsCharacterPositionConflicted(Character target) => characters.Exists(other => other != target && other.CellPosition == target.CellPosition);

    public void RemoveCharacter(string characterId)
    {
        if (FindCharacter(characterId) is { } character) RemoveCharacter(character);
    }

    public void RemoveCharacter(Character character)
    {
        if (characters.Remove(character)) character.Cleanup();
    }

    public void RemoveCharacterAt(int index) => RemoveCharacter(characters[index]);

    public void ClearViewModule(bool doSaveMainCharacterArrangement)
    {
        if (doSaveMainCharacterArrangement && Town is { } town) SaveMainCharacterArrangement(town.CurrentRegionId, town.CurrentMap);
        while (characters.Count > 0) RemoveCharacterAt(characters.Count - 1);
    }

    public void SetCharactersState(Character.State state, bool recurrentable = false)
    {
        foreach (var character in characters) character.ChangeState(state, recurrentable);
    }

    IEnumerator PauseBehindCurtain()
    {
        yield return WaitFor.GameSeconds(TransitionOptions.FocusCurtainTime);
        SetCharactersState(Character.State.Pause);
    }

    [Handler]
    void Handler(SetCharactersStateCall call) => SetCharactersState(call.State);

    [Handler]
    void Handler(TownCanvasController.CharacterSelectionStarted msg)
    {
        if (!msg.TargetCharacter.IsMannequin && pauseChore is not { IsExecuting: true }) pauseChore = Chore.Execute(PauseBehindCurtain);
    }

    [Handler]
    void Handler(TownCanvasController.CharacterSelectionEnded msg)
    {
        pauseChore.SafeCancel();
        foreach (var character in characters)
            if (character.CurrentState == Character.State.Pause)
                character.ChangeState(Character.State.Idle);
    }

    [Handler]
    void SetCharacterVisible(SetCharacterVisibleCall call)
    {
        fadeChore.SafeCancel();
        var figures = characters.Select(character => character.GetRigCharacter()).Where(figure => figure.IsInitialized).ToList();
        if (figures.Count == 0) return;
        var from = figures[0].Skeleton.Alpha;
        var to = call.Status ? 1f : 0f;
        if (from.Approximately(to)) return;
        if (call.Immediately)
        {
            foreach (var figure in figures) figure.Skeleton.Alpha = to;
            return;
        }
        fadeChore = TweenAnimation.CreateChore(figures.ConvertAll(figure => new TweenAnimation.Data
        {
            AnimType = TweenAnimation.AnimationType.Alpha,
            RigCharacter = figure,
            AlphaFrom = from,
            AlphaTo = to,
            EasingFunc = call.Status ? Easing.QuadIn : Easing.QuadOut,
            Duration = call.Duration,
            Delay = call.Delay,
        }));
        fadeChore.Execute();
    }
}
