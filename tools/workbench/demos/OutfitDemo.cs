/*
 * Builds one dressed character for each row of outfits and, below them, one for each entry of
 * Clips, which plays its movement in a loop. Add makes, places and dresses them all, and keeps
 * them in the list from which they are cleaned up on quitting.
 */
namespace Workbench;

/// <summary>Shows both partners in all clothes that are drawn for them, and below them a row of movements.</summary>
public class OutfitDemo : EngineComponent
{
    const float OUTFIT_SCALE = 0.3f, CLIP_SCALE = 0.25f;

    /// <summary>
    /// Add reads each row by position: the rig, then its cosmetic, jacket and pants. The lower row
    /// of characters relies on each partner having three rows in turn, so that they begin at 0 and
    /// 3.
    /// </summary>
    static readonly string[][] outfits =
    [
        ["ziriz", "ponytail_tape", "f_jacket_01", "f_pants_01"],
        ["ziriz", "bob", "f_jacket_02", "f_pants_02"],
        ["ziriz", "ponytail", "f_jacket_03", "f_pants_03"],
        ["vudivu", "curls", "m_jacket_01", "m_pants_01"],
        ["vudivu", "glasses", "m_jacket_02", "m_pants_02"],
        ["vudivu", "scarf", "m_jacket_03", "m_pants_03"]
    ];

    [Managed] readonly List<CompositeRigCharacter> characters = [];

    /// <summary>The movements that the characters in the lower row show.</summary>
    public List<CharacterAnimation.AnimType> Clips = [];

    protected override void OnInitialized()
    {
        // Six outfits at steps of 2.08 reach from -5.2 to 5.2, centred on 0; another outfit needs
        // a smaller step.
        for (var i = 0; i < outfits.Length; i++) Add(outfits[i], new(-5.2f + i * 2.08f, 0.1f), OUTFIT_SCALE);
        for (var i = 0; i < Clips.Count; i++)
        {
            // The index i % 2 * 3 alternates between 0 and 3, the first outfit of each partner.
            // The clips spread evenly over 11 units: three of them stand at -5.5, 0 and 5.5.
            var character = Add(outfits[i % 2 * 3], new(-5.5f + i * 11f / (Clips.Count - 1), -3.4f), CLIP_SCALE);
            character.Play(CharacterAnimation.GetClipName(Clips[i]), loop: true);
        }
    }

    [Handler]
    void Handle(Execution.Quitting msg) => characters.EntityCleanupAll();

    CompositeRigCharacter Add(string[] outfit, Vector2 place, float scale)
    {
        var character = new CompositeRigCharacter();
        character.Setup(null, RigSkeletonType.Animation);
        character.Tr.SetParent(Transform, keepWorld: false);
        (character.Tr.LocalPosition, character.Tr.LocalScale) = (new(place, 0), new(scale));
        character.ApplyRow(RigDB.GetRow(outfit[0]));
        character.SetCostume(new(CostumeItemType.Cosmetic, outfit[0], outfit[1]));
        character.SetCostume(new(CostumeItemType.Jacket, outfit[0], outfit[2]));
        character.SetCostume(new(CostumeItemType.Pants, outfit[0], outfit[3]));
        // Called once, after the rig's row and all three pieces are set.
        character.Apply();
        characters.Add(character);
        return character;
    }
}
