namespace Engine;

/// <summary>The pictures for some of a figure's slots, under the names by which slots ask for them.</summary>
public sealed class Skin(string name, int slotCount)
{
    readonly List<SkinAttachment>?[] bySlot = new List<SkinAttachment>?[slotCount];

    public string Name => name;

    public SkinAttachment? Find(int slot, string attachment)
    {
        if (bySlot[slot] is not { } entries) return null;
        foreach (var entry in entries)
            if (entry.Name == attachment)
                return entry;
        return null;
    }

    /// <summary>Adds something that a slot can show, in place of what had the same name.</summary>
    public void Add(int slot, SkinAttachment attachment)
    {
        Remove(slot, attachment.Name);
        (bySlot[slot] ??= []).Add(attachment);
    }

    public void Remove(int slot, string attachment)
    {
        if (bySlot[slot] is not { } entries) return;
        for (var i = entries.Count - 1; i >= 0; i--)
            if (entries[i].Name == attachment)
                entries.RemoveAt(i);
    }

    /// <summary>Adds everything that a slot can show to the list.</summary>
    public void ListFor(int slot, List<SkinAttachment> found)
    {
        if (bySlot[slot] is { } entries) found.AddRange(entries);
    }

    /// <summary>Forgets the loaded pictures, so that their pages can be freed; they are loaded again when they are next seen.</summary>
    public void ForgetPictures()
    {
        foreach (var picture in bySlot.SelectMany(entries => entries ?? []).OfType<PictureAttachment>()) picture.Forget();
    }

    public void Clear()
    {
        foreach (var entries in bySlot) entries?.Clear();
    }
}
