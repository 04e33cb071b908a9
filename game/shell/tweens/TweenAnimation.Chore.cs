/*
 * Starts one PlayTween chore per movement and waits until all have ended. These chores run on
 * their own and would outlive a cancelled caller, so End has to cancel them through animChores.
 */
using System.Collections;

namespace Varnok;

public static partial class TweenAnimation
{
    /// <summary>Plays several movements as one chore. When it is cancelled, all of them stop where they are.</summary>
    public sealed class TweenAnimationChore : ChoreBase
    {
        readonly List<Chore> animChores = [];
        List<Data>? animData;

        public TweenAnimationChore(List<Data> animData) => this.animData = animData;
        public TweenAnimationChore(Data data) => animData = [data];

        protected override IEnumerator Start()
        {
            // Also ends here when started again after End, which has set the data to null.
            if (animData is not { Count: > 0 }) yield break;
            foreach (var data in animData) animChores.ExecuteAndAdd(PlayTween, data);
            yield return WaitFor.All(animChores.ConvertAll(WaitFor.Chore));
        }

        protected override void End(Chore chore)
        {
            animChores.CancelAndClearAll();
            animData = null;
        }
    }
}
