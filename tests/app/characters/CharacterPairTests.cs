/*
 * Tests the pair of characters shown at the sides of the screen, and the replacement of
 * placeholder nodes by characters. The pair is driven by dispatched Show and Hide messages, and
 * its answers are kept in the order in which they arrive. Its state is read from the scene: a slot
 * with a child has a character in it. The last test needs no pair and calls the character manager
 * directly on nodes it builds.
 */
using Varnok;

namespace Tessaly.Tests;

public sealed class CharacterPairTests : RunningCharacters
{
    readonly UICharacterEffect pair = new();
    readonly List<string> told = [];

    public CharacterPairTests()
    {
        pair.Setup();
        Quorin.GameSystem.Dispatcher.RegisterMethods(this);
    }

    [Quorin.Handler] void Handle(UICharacterEffect.Shown msg) => told.Add("shown");
    [Quorin.Handler] void Handle(UICharacterEffect.Hidden msg) => told.Add("hidden");

    /// <summary>
    /// The slot must exist whether or not it is filled, since only its number of children is asked.
    /// </summary>
    static bool IsHere(string slot) => Quorin.TransformEx.Find("UIRoot/UICharacterCanvas/" + slot)!.ChildCount > 0;

    [Fact]
    public void The_pair_starts_outside_greets_and_goes_on_standing()
    {
        new UICharacterEffect.Show
        {
            ShowRightForce = true, RightAnimation = CharacterAnimation.AnimType.Yes, RightAnimationLoop = CharacterAnimation.AnimType.Standing2
        }.Dispatch();
        var slot = (RectTransform)Quorin.TransformEx.Find("UIRoot/UICharacterCanvas/RightCharacter")!;
        var track = slot.GetChild(0).GetChild(0).GetComponent<SkeletonAnimation>()!.Track;
        // Checked before time passes: the slot must already stand 420 to the side with the
        // greeting running, or the character would flash up in its final place.
        Assert.Equal((420, "yes"), (MathF.Round(slot.AnchoredPosition.X), track.Current!.Clip.Name));
        Seconds(2);
        Assert.Equal((0, "standing2", true), (slot.AnchoredPosition.X, track.Current.Clip.Name, track.Current.Loop));
        Assert.Equal(["shown"], told);
    }

    /// <summary>Two characters who are sent away while they appear must still leave, or they would stay in front of the board.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Sent_away_while_coming_the_pair_comes_and_goes(bool instant)
    {
        new UICharacterEffect.Show().Dispatch();
        Seconds(0.2f);
        // Sent after 0.2 seconds, while the pair is still appearing.
        new UICharacterEffect.Hide { Instant = instant }.Dispatch();
        // With a new save, the player knows only the character on the left.
        Assert.Equal((true, false), (IsHere("LeftCharacter"), IsHere("RightCharacter")));
        Seconds(1.2f);
        // Even an instant Hide may not drop the message that the pair was shown, and the order of
        // the two must hold.
        Assert.Equal(["shown", "hidden"], told);
        Assert.False(IsHere("LeftCharacter"));
    }

    [Fact]
    public void The_coin_shop_opens_over_the_pair()
    {
        new UICharacterEffect.Show { ShowLeftForce = true }.Dispatch();
        var figure = Quorin.TransformEx.Find("UIRoot/UICharacterCanvas/LeftCharacter")!.GetChild(0).GetChild(0).GetComponent<SortingGroup>()!;
        var shop = new CoinShopDialog();
        // Only the messages of a dialog are sent, as the pair reacts to these; the shop itself is
        // never opened.
        new Dialog.Opening { Dialog = shop }.Dispatch();
        Assert.True(figure.SortingOrder < Quorin.TransformEx.Find("UIRoot/DialogCanvas")!.GetComponent<Canvas>()!.SortingOrder);
        // Closing must restore the usual order, or the figure would stay behind other things.
        new Dialog.Closed { Dialog = shop }.Dispatch();
        Assert.Equal(UICharacterEffect.DEFAULT_CHARACTER_SORTING_ORDER, figure.SortingOrder);
    }

    [Fact]
    public void A_screen_that_closes_takes_its_pair_along()
    {
        new UICharacterEffect.Show { ShowLeftForce = true }.Dispatch();
        Seconds(0.2f);
        // The cleanup comes while the pair is still appearing. The second that follows lets a
        // routine that wrongly goes on log its problem.
        pair.Cleanup();
        Seconds(1);
        Assert.Empty(Problems);
        Assert.Equal(0, Quorin.EntitySystem.Count<CompositeRigCharacter>());
    }

    [Fact]
    public void Placeholders_become_characters_of_the_same_size_and_order()
    {
        var root = Quorin.TransformEx.Find("UIRoot/DialogCanvas")!;
        var parent = new SceneNode("Placeholders", true);
        parent.Transform.SetParent(root, false);
        AddRect("Frame", parent);
        // The capital letter and the spaces around the bar are deliberate input: the character
        // must still be found under the plain name vudivu.
        var image = AddRect("Character | vudivu", parent);
        (image.AnchoredPosition, image.SizeDelta) = (new(100, 50), new(100, 200));
        // The trailing space must not keep the direction from being understood; it is what makes
        // FlipX true below.
        AddRect("direction|LEFT ", image.Node);
        AddRect("animation|Thinking|30", image.Node);
        AddRect("Label", parent);

        var characters = new Dictionary<string, CompositeRigCharacter>();
        var made = UICharacterManager.ProcessCharacterReplace(root, parent.Transform, root.GetComponent<Canvas>()!, 51, characters);
        var vudivu = Assert.Single(made);
        Assert.Same(vudivu, characters["vudivu"]);
        // The starting order is 51, which the frame keeps. The character gets 52 and the label 53,
        // so what was drawn over the placeholder is also drawn over the character, which takes the
        // same place among its siblings.
        Assert.Equal((true, 52, 1), (vudivu.FlipX, vudivu.SortingOrder, vudivu.Tr.SiblingIndex));
        Assert.Equal((51, 53), (parent.Transform.GetChild(0).GetComponent<Canvas>()!.SortingOrder, parent.Transform.GetChild(2).GetComponent<Canvas>()!.SortingOrder));
        // A count of four would mean that the placeholder was left beside its character.
        Assert.Equal(3, parent.Transform.ChildCount);
        // The placeholder has no drawing from which to take the size, so its own height is used.
        Assert.Equal(48, vudivu.Tr.LocalScale.Y, 3);
        // The setup pose makes the position of the hips independent of the animation and its
        // moment. The world transform must be updated afterwards, because the bone position is
        // read from it.
        vudivu.GetRigCharacter().Skeleton.SetBonesToSetupPose();
        vudivu.GetRigCharacter().Skeleton.UpdateWorldTransform();
        var hips = parent.Transform.ToLocal(vudivu.GetBonePosition("pelvis"));
        // The hips must lie where the placeholder was anchored, at (100, 50).
        Assert.Equal((100, 50), (MathF.Round(hips.X, 2), MathF.Round(hips.Y, 2)));
        made.ForEach(UICharacterManager.Cleanup);
    }

    static RectTransform AddRect(string name, SceneNode parent)
    {
        var node = new SceneNode(name, true);
        // A new node becomes the last child, so the order of the calls decides the sibling and
        // sorting order that the test expects.
        node.Transform.SetParent(parent.Transform, false);
        return (RectTransform)node.Transform;
    }
}
