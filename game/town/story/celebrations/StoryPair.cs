using System.Collections;

namespace Varnok;

/// <summary>Shows Ziriz and Vudivu from head to foot beside the story's dialogs.</summary>
static class StoryPair
{
    const float SCALE = 50, FEET_Y = -335;

    /// <summary>Brings both characters in. Ends when they stand in their places.</summary>
    public static IEnumerator Enter(UICharacterEffect effect, int sortingOrder)
    {
        // In a wide window, they stay near the dialog.
        var inset = Math.Max((float)Screen.Width / Screen.Height - 1.6f, 0) * 300 + 10;
        var shown = WaitFor.Message<UICharacterEffect.Shown>();
        new UICharacterEffect.Show
        {
            SortingOrder = sortingOrder,
            CharacterScale = new(SCALE),
            LeftCharacterPosition = new(inset, FEET_Y, 0),
            RightCharacterPosition = new(-inset, FEET_Y, 0),
        }.DispatchTo(effect);
        yield return shown;
    }
}
