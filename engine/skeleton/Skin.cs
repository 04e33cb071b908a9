namespace Engine;

/// <summary>Pictures for some of the slots, each under the name by which the slot asks for it.</summary>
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

    /// <summary>Takes the place of one with the same name.</summary>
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

    /// <summary>Adds all that the slot can show to the list.</summary>
    public void ListFor(int slot, List<SkinAttachment> found)
    {
        if (bySlot[slot] is { } entries) found.AddRange(entries);
    }

    /// <summary>Lets its pages be unloaded; they come back when it is next seen.</summary>
    public void ForgetPictures()
    {
        foreach (var picture in bySlot.SelectMany(entries => entries ?? []).OfType<PictureAttachment>()) picture.Forget();
    }

    public void Clear()
    {
        foreach (var entries in bySlot) entries?.Clear();
    }
}
