namespace Varnok;

/// <summary>Sets the skins, colours and proportions of a skeleton. <see cref="CharacterParts"/> has the names of its parts.</summary>
public static class SkeletonExtMethod
{
    static readonly List<SkinAttachment> attachments = [];

    /// <summary>Whether a name ends with the category in parentheses, as "hair-front (color2)" does.</summary>
    public static bool IsInCategory(string slotName, string category) =>
        slotName.Length >= category.Length + 2 && slotName[^1] == ')' && slotName[^(category.Length + 2)] == '('
        && slotName.AsSpan(0, slotName.Length - 1).EndsWith(category);

    /// <summary>Finds a skin; null without a name, and for an unknown one, which is logged as an error.</summary>
    public static Skin? GetSkin(this Skeleton skeleton, string? skinName)
    {
        if (string.IsNullOrEmpty(skinName)) return null;
        var skin = skeleton.Data.FindSkin(skinName);
        if (skin == null) EngineConsole.Error($"Skin not found. {skinName}");
        return skin;
    }

    public static void SetSlot(this Skeleton skeleton, string slotName, Skin? skin)
    {
        if (FindOrWarn(skeleton, slotName) is { } slot) skeleton.SetAttachment(slot, skin);
    }

    public static void SetSlots(this Skeleton skeleton, string category, Skin? skin) => skeleton.SetSlots(category, skin, null);

    public static void SetSlots(this Skeleton skeleton, string category, Skin? skin, HashSet<string>? ignoreSlots)
    {
        foreach (var slot in skeleton.Slots)
            if (IsInCategory(slot.Name, category) && ignoreSlots?.Contains(slot.Name) != true)
                skeleton.SetAttachment(slot, skin);
    }

    public static void SetColor(this Skeleton skeleton, string slotName, Color color)
    {
        if (FindOrWarn(skeleton, slotName) is { } slot) slot.Color = color;
    }

    public static void SetColors(this Skeleton skeleton, string category, Color color)
    {
        foreach (var slot in skeleton.Slots)
            if (IsInCategory(slot.Name, category))
                slot.Color = color;
    }

    /// <summary>Scales a bone by factors on its normal scale.</summary>
    public static void SetScale(this Skeleton skeleton, string boneName, float scaleX, float scaleY)
    {
        if (FindBoneOrWarn(skeleton, boneName) is { } bone) bone.Scale = bone.SetupScale * new Vector2(scaleX, scaleY);
    }

    public static void SetScale(this Skeleton skeleton, string boneName, float scale) => skeleton.SetScale(boneName, scale, scale);

    /// <summary>Moves a bone away from its normal place, along its own axes.</summary>
    public static void SetOffset(this Skeleton skeleton, string boneName, float offsetX, float offsetY)
    {
        if (FindBoneOrWarn(skeleton, boneName) is not { } bone) return;
        var turn = Matrix3x2.CreateRotation(bone.Rotation * (MathF.PI / 180));
        bone.Position = bone.SetupPosition + Vector2.Transform(new(offsetX, offsetY), turn);
    }

    /// <summary>
    /// Copies everything that the skin has for the slot; without a skin, the slot becomes empty. The change shows when the slots are
    /// next set to their normal pose.
    /// </summary>
    public static void SetAttachment(this Skeleton skeleton, Slot slot, Skin? skin)
    {
        skeleton.Skin.Remove(slot.Index, slot.Name);
        if (skin == null) return;
        attachments.Clear();
        skin.ListFor(slot.Index, attachments);
        foreach (var attachment in attachments) skeleton.Skin.Add(slot.Index, attachment);
    }

    static Slot? FindOrWarn(Skeleton skeleton, string name)
    {
        var slot = skeleton.FindSlot(name);
        if (slot == null) EngineConsole.Warning("Slot not found. " + name);
        return slot;
    }

    static Bone? FindBoneOrWarn(Skeleton skeleton, string name)
    {
        var bone = skeleton.FindBone(name);
        if (bone == null) EngineConsole.Warning("Bone not found. " + name);
        return bone;
    }
}
