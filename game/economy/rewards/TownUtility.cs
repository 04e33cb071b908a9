using System.Collections;

namespace Varnok;

/// <summary>Helps screens of the town to present rewards, to take portraits and to show which boosters are free.</summary>
public static partial class TownUtility
{
    const int PORTRAIT_FRAME = 10;

    /// <summary>The share of an animation's length at which its pose can be recognised best.</summary>
    const float HEIGHT_OF_POSE = 0.45f;

    /// <summary>The part of a character that its portrait shows: a box around a bone, in world units.</summary>
    public struct BakeCharacterData
    {
        public string BaseBoneName;
        public Vector3 BoundsCenterOffset, BoundsSize;

        /// <summary>The animation in whose pose the character is shown; null to let it stand.</summary>
        public CharacterAnimation.AnimType? Pose;

        public static BakeCharacterData Around(string bone, Vector2 offset, float size) =>
            new() { BaseBoneName = bone, BoundsCenterOffset = new(offset, 0), BoundsSize = new(size, size, 0) };
    }

    /// <summary>Shows costumes that the player has got, and waits until the dialog has closed.</summary>
    /// <param name="title">The title; null for one that fits the costumes. The same goes for the description.</param>
    public static IEnumerator CostumeRewardDialogChore(List<CostumeItem> costumeItems, string? title, string? desc, DialogOptions options)
    {
        yield return CostumeRewardDialog.Show(costumeItems, title, desc, options).WaitForClose();
    }

    public static IEnumerator CostumeRewardDialogChore(CostumeItem costumeItem, string? title, string? desc, DialogOptions options) =>
        CostumeRewardDialogChore([costumeItem], title, desc, options);

    /// <summary>Draws a portrait of the character, as large as the image. The caller owns the sprite and its texture.</summary>
    public static Sprite? BakeCharacterImage(RigCharacter? character, Image targetImage, BakeCharacterData data)
    {
        if (character == null) return null;
        var wasFlipped = character.FlipX;
        character.FlipX = false;
        character.ResetPose();
        var entry = character.PauseAt(CharacterAnimation.GetClipName(data.Pose ?? CharacterAnimation.AnimType.Standing), PORTRAIT_FRAME);
        if (data.Pose != null && entry != null) entry.Time = entry.Clip.Duration * HEIGHT_OF_POSE;
        character.GetRigSkeleton().UpdateNow();

        var box = new Bounds(character.GetBonePosition(data.BaseBoneName) + data.BoundsCenterOffset, data.BoundsSize);
        var size = targetImage.RectTr.Rect.Size;
        var rt = RenderTexture.Temporary((int)size.X, (int)size.Y);
        RenderTextureHelper.RenderNow(rt, character.Tr.GetComponent<Renderer>()!, Color.Clear, box);
        var sprite = RenderTextureHelper.ToSprite(rt);
        RenderTexture.Release(rt);

        character.FlipX = wasFlipped;
        character.Stop();
        character.GetRigSkeleton().UpdateNow();
        return sprite;
    }

    /// <summary>Returns the length of an animation in seconds; 0 when the animator has no such clip.</summary>
    public static float GetAnimationClipLength(Animator animator, string clipName) => animator.SearchRuntimeClip(clipName)?.Length ?? 0;

    /// <summary>Shows the boosters that are free in turn, one a second, and hides the notice while there are none. Never ends.</summary>
    /// <param name="tr">The notice; its children are the icons, in the order of the slots before a stage.</param>
    public static IEnumerator RotatedInfiniteBoosterNoticeChore(RectTransform tr)
    {
        for (var shown = -1;;)
        {
            shown = NextInfiniteSlot(shown, tr.ChildCount);
            tr.SetActive(shown >= 0);
            for (var slot = 0; slot < tr.ChildCount; slot++) tr.GetChild(slot).SetActive(slot == shown);
            yield return WaitFor.GameSeconds(1);
        }
    }

    static int NextInfiniteSlot(int after, int slotCount)
    {
        for (var step = 1; step <= slotCount; step++)
        {
            var slot = (after + step) % slotCount;
            if (InfiniteBooster.IsInfiniteTime(InfiniteBooster.TranslateInfiniteItem(slot))) return slot;
        }
        return -1;
    }
}
