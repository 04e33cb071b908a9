/*
 * Checks on a real rig what costumes, colours, growth, body and animations make a character's
 * skeleton show. Each test starts with a freshly created ziriz, changes her or the wardrobe, and
 * then reads slots, bones or bounds. SetCostume alone is not enough for that: the tests call Apply
 * after it before they look at a slot. Where time has to pass, the base class steps the host in
 * fixed frames.
 */
using Varnok;
using Varnok.Common;

namespace Tessaly.Tests;

public sealed class DressedCharacterTests : RunningCharacters
{
    readonly CompositeRigCharacter ziriz;

    public DressedCharacterTests() => ziriz = Create("ziriz");

    /// <summary>
    /// Looked up at each use instead of being kept, because applying a row with another body may
    /// exchange the rig character.
    /// </summary>
    Skeleton Skeleton => ziriz.GetRigCharacter().Skeleton;
    SkeletonAnimation Renderer => ziriz.GetRigCharacter().Tr.GetComponent<SkeletonAnimation>()!;

    [Fact]
    public void Clothes_colours_and_growth_show_in_the_same_frame()
    {
        ziriz.PauseAt("surprise", 20);
        // No frame runs between pausing and reading, so the skeleton is updated by hand to bring
        // the paused pose into its slots.
        ziriz.GetRigCharacter().GetRigSkeleton().UpdateNow();
        var (jacket, mouth) = (Skeleton.FindSlot("chest (jacket)")!.Attachment, Shown(ziriz, "mouth"));
        ziriz.SetCostume(new(CostumeItemType.Jacket, "ziriz", "f_jacket_02"));
        ziriz.SetCostume(new(CostumeItemType.HairColor, "ziriz", "midnight"));
        ziriz.Apply();
        Assert.NotSame(jacket, Skeleton.FindSlot("chest (jacket)")!.Attachment);
        Assert.Equal(ColorPresetDB.HairPreset.Items.First(item => item.Name == "midnight").Get(0), Skeleton.FindSlot("hair-front")!.Color);
        // The animation still shows her surprised mouth.
        Assert.Equal(mouth, Shown(ziriz, "mouth"));
        // Proves that the comparison above means something: if the surprised mouth were the
        // picture named "mouth", losing the animation would go unnoticed.
        Assert.NotEqual("mouth", mouth);

        var height = Renderer.LocalBounds.height;
        ziriz.SetGrowth(0);
        ziriz.GetRigCharacter().GetRigSkeleton().UpdateNow();
        // The smallest growth must leave 70 to 85 percent of the former height. The bounds follow
        // only after the update above.
        Assert.InRange(Renderer.LocalBounds.height, height * 0.7f, height * 0.85f);
        Assert.Empty(Problems);
    }

    [Fact]
    public void A_chosen_hair_style_is_worn()
    {
        ziriz.SetCostume(new(CostumeItemType.Cosmetic, "ziriz", "bob"));
        ziriz.Apply();
        // The costume id "bob" belongs to the parts row "f_hair_02". Its SourceSkin names the skin
        // in which the expected picture is looked up, by the slot's index and name.
        var (hair, bob) = (Skeleton.FindSlot("hair-rear")!, GameDB.CharacterPartsTable["f_hair_02"]!);
        // Needed because two nulls are also the same object: without it the next check would pass
        // if both the slot and the skin had no picture.
        Assert.NotNull(hair.Attachment);
        Assert.Same(Skeleton.GetSkin(bob.SourceSkin)!.Find(hair.Index, hair.Name), hair.Attachment);
    }

    /// <summary>Routines may turn a character after its update, and the frame is drawn before the next update.</summary>
    [Fact]
    public void A_character_turns_in_the_same_frame()
    {
        var hand = ziriz.GetBonePosition("hand-front");
        ziriz.FlipX = true;
        // With X at 0 the mirrored position would equal the old one, and the next check would pass
        // without any turn.
        Assert.NotEqual(0, hand.X);
        Assert.Equal(hand with { X = -hand.X }, ziriz.GetBonePosition("hand-front"));
    }

    /// <summary>
    /// The second value lists the slots that must become pure red, in the order of the array in the
    /// test. One body colour reaches the hand and the rig, and a second one is needed for the head.
    /// Two colours for the pants do not fit: no slot turns red and a problem is logged.
    /// </summary>
    [Theory]
    [InlineData("BodyColor/#ff0000", "hand-front, rig")]
    [InlineData("BodyColor/#ff0000,#ff0000", "hand-front, rig, head (skin)")]
    [InlineData("JacketColor/#ff0000", "chest (jacket)")]
    [InlineData("PantsColor/#ff0000", "skirt (pants)")]
    [InlineData("FootColor/#ff0000", "foot-front (pants)")]
    [InlineData("PantsColor/#ff0000,#ff0000", "")]
    public void Clothes_may_force_colours(string change, string red)
    {
        var rig = ziriz.GetRigCharacter();
        rig.CharacterOverrides.ParseAndAdd([change]);
        rig.Apply(PartsSpecialty.None);
        string[] slots = ["hand-front", "rig", "head (skin)", "chest (jacket)", "skirt (pants)", "foot-front (pants)"];
        Assert.Equal(red, string.Join(", ", slots.Where(slot => Skeleton.FindSlot(slot)!.Color == Color.Red)));
        if (red == "") Problems.Expect("Colors 카운트 불일치");
    }

    [Fact]
    public void Heels_put_the_body_on_its_toes()
    {
        var flat = Skeleton.FindSlot("foot-front")!.Attachment;
        ziriz.SetCostume(new(CostumeItemType.Pants, "ziriz", "f_pants_03"));
        ziriz.Apply();
        var foot = Skeleton.FindSlot("foot-front")!;
        Assert.NotSame(flat, foot.Attachment);
        // The pants change the body's own foot and not only what is worn on it: the new picture
        // must come from the body skin BF004.
        Assert.Same(Skeleton.GetSkin("BodySet/BF004")!.Find(foot.Index, foot.Name), foot.Attachment);
    }

    [Fact]
    public void In_a_canvas_a_character_takes_the_place_of_what_was_there_and_moves()
    {
        var rect = (RectTransform)Quorin.TransformEx.Find("UIRoot/UICharacterCanvas")!;
        // Something has to be in the canvas beforehand, so that the single child found afterwards
        // proves that it was replaced and not joined.
        new SceneNode("Sketch", true).Transform.SetParent(rect, false);
        var vudivu = RigCharacterHelper.InitCharacterGraphic("vudivu", rect, out var skeleton);
        Assert.Equal((1, skeleton!.Tr), (rect.ChildCount, rect.GetChild(0)));

        var hand = vudivu.GetBonePosition("hand-front");
        vudivu.Play("joy1", true);
        Seconds(0.5f);
        Assert.True(vudivu.GetBonePosition("hand-front").Y > hand.Y);

        vudivu.Cleanup();
        // The child is counted only after five more frames, so Cleanup need not remove it within
        // the call.
        Seconds(0.1f);
        Assert.Equal(0, rect.ChildCount);
        Assert.Empty(Problems);
    }

    /// <summary>The dress hides trousers but neither legs nor shoes.</summary>
    [Fact]
    public void A_one_piece_hides_only_the_pants()
    {
        ziriz.SetCostume(new(CostumeItemType.Pants, "ziriz", "f_pants_02"));
        ziriz.Apply();
        // Shows that the trousers were visible before the dress, so that the nulls below are the
        // work of the dress.
        Assert.NotNull(Shown(ziriz, "leg-upper-front (pants)"));
        ziriz.SetCostume(new(CostumeItemType.Jacket, "ziriz", "f_jacket_03"));
        ziriz.Apply();
        Assert.Equal((null, null), (Shown(ziriz, "leg-upper-front (pants)"), Shown(ziriz, "rig (pants)")));
        Assert.Equal(("leg-upper-front", "foot-front (pants)", "skirt (jacket)"),
            (Shown(ziriz, "leg-upper-front"), Shown(ziriz, "foot-front (pants)"), Shown(ziriz, "skirt (jacket)")));
    }

    [Fact]
    public void Only_another_body_needs_another_skeleton()
    {
        // The transform serves as the identity of the rig. Marina's row must keep it, while hobb's
        // male body needs another one, and the single child then shows that the old rig did not
        // stay beside it.
        var first = ziriz.GetRigCharacter().Tr;
        ziriz.ApplyRow(RigDB.GetRow("marina"));
        Assert.Same(first, ziriz.GetRigCharacter().Tr);
        ziriz.ApplyRow(RigDB.GetRow("hobb"));
        Assert.Equal((BodyType.Male, true), (ziriz.GetBodyType(), ziriz.Tr.Node.ActiveSelf));
        Assert.Equal(1, ziriz.Tr.ChildCount);
    }

    [Fact]
    public void Without_a_body_a_character_is_hidden_and_does_nothing()
    {
        // Without a body there is no skeleton to act on, so Play returns null, a bone position is
        // zero and Stop logs nothing. Applying a real row afterwards must bring the character back
        // to life.
        ziriz.Info = new() { BodyType = BodyType.None };
        ziriz.Apply();
        Assert.False(ziriz.Tr.Node.ActiveSelf);
        Assert.Null(ziriz.Play("standing", true));
        Assert.Equal(Vector3.Zero, ziriz.GetBonePosition("head"));
        ziriz.Stop();
        Assert.Empty(Problems);
        ziriz.ApplyRow(RigDB.GetRow("ziriz"));
        Assert.NotNull(ziriz.Play("standing", true));
    }

    /// <summary>
    /// The rows follow one line on each side of growth 1. Below it, 0.5 gives scale 1 - 0.25 * 0.5
    /// = 0.875 and offset -2 * 0.5 = -1; above it, 1.5 gives 1 + 0.3 * 0.5 = 1.15 and 2.7 * 0.5 =
    /// 1.35. Growth is limited to 0 through 2, so -1 and 3 give the values of these ends.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 0)]
    [InlineData(0.5f, 0.875f, -1)]
    [InlineData(1.5f, 1.15f, 1.35f)]
    [InlineData(-1, 0.75f, -2)]
    [InlineData(3, 1.3f, 2.7f)]
    public void Growth_changes_proportions(float growth, float scale, float offset)
    {
        ziriz.SetGrowth(growth);
        var pelvis = Skeleton.FindBone("pelvis-control")!;
        Assert.Equal((new Vector2(scale), offset), (pelvis.Scale, pelvis.Position.Y - pelvis.SetupPosition.Y));
    }

    [Fact]
    public void An_unknown_animation_is_one_line_and_talking()
    {
        // An unknown name falls back to the clip "talking1", so Play still returns an entry here,
        // and the problem is logged exactly once.
        Assert.Equal("talking1", ziriz.Play("somersault", false)!.Clip.Name);
        Assert.Single(Problems.Take());
    }

    /// <summary>Characters wear what the player has chosen, also when they are created again, until it is taken off.</summary>
    [Fact]
    public void Everybody_is_dressed_from_the_save()
    {
        var wardrobe = Quorin.GameSystem.FindModule<WardrobeModule>()!;
        wardrobe.Set(CostumeItemType.Jacket, "ziriz", "f_jacket_02");
        // The wardrobe stores the name of the preset colour, while the character must end up with
        // the preset item itself.
        wardrobe.Set(CostumeItemType.BodyColor, "ziriz", ColorPresetDB.BodyPreset.Items[3].Name);
        wardrobe.UpdateCharacterParts("ziriz", ziriz);
        Assert.Equal(("f_jacket_02", ColorPresetDB.BodyPreset.Items[3]), (ziriz.OverrideJacket.CostumeId, ziriz.OverrideBodyColor));

        // The result tells whether anything changed: she already wears what is saved, so it is
        // false until her overrides are cleared.
        Assert.False(wardrobe.ApplyCharacterParts("ziriz", ziriz));
        ziriz.ClearOverrides();
        Assert.True(wardrobe.ApplyCharacterParts("ziriz", ziriz));
        Assert.Equal(CostumeItemType.Unknown, wardrobe.Get(CostumeItemType.Jacket, "ziriz", true, false).ItemType);
    }

    [Fact]
    public void The_wardrobe_knows_what_the_scenes_offer()
    {
        var shipped = Offers();
        CostumeTimeline.Refresh();
        var found = Offers();
        // Reload comes before the comparison, so that a failing comparison cannot skip it and
        // leave the refreshed static list to other tests.
        CostumeTimeline.Reload();
        Assert.Equal(found, shipped);
        Assert.Empty(Problems);

        // Builds a list at once. A lazy query would read the static items only during the
        // comparison, and both sides would then be the same.
        static List<(CostumeItem, string, OpenCondition)> Offers() =>
            [.. CostumeTimeline.Items.Where(entry => entry.OpenType == OpenType.Unlock).Select(entry => (entry.Item, entry.QuestId, entry.OpenCondition))];
    }
}
