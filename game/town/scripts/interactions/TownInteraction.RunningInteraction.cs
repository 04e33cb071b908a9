using System.Collections;

namespace Varnok;

public partial class TownInteraction
{
    /// <summary>An interaction while it plays. Its characters belong to it until it ends, for whatever reason.</summary>
    sealed class RunningInteraction(string interactionId, TownInteractionData data, CharacterViewModule people) : ChoreBase
    {
        readonly List<Chore> currentPlayingActions = [];

        /// <summary>The interaction's id; empty for a test.</summary>
        public string InteractionId => interactionId;
        public List<string> Characters { get; } = GetAllCharacterIds(data);

        protected override IEnumerator Start()
        {
            foreach (var id in Characters.Where(id => id.Length > 0))
                if (people.FindCharacter(id) is { } character) character.ChangeState(Character.State.TownInteraction);
                else EngineConsole.Warning("인터랙션에 필요한 캐릭터가 존재하지 않습니다. characterId = " + id);

            foreach (var group in data.GetGroups())
            {
                currentPlayingActions.Clear();
                foreach (var action in group) currentPlayingActions.ExecuteAndAdd(action.DoAction);

                // This checks once a frame, because actions also end while a map is being emptied, and nothing may start then.
                while (currentPlayingActions.Exists(action => action.IsExecuting)) yield return WaitFor.Update();
            }
        }

        protected override void End(Chore chore)
        {
            currentPlayingActions.CancelAndClearAll();
            foreach (var id in Characters)
                if (people.FindCharacter(id) is { CurrentState: Character.State.TownInteraction } character)
                    character.ChangeState(Character.State.Idle);
        }
    }
}
