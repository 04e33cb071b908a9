/*
 * Brings the asset folder up to date with the content tree, remaking only what has changed. `Run`
 * compares the tree with the list kept from the last successful run, then plans documents and page
 * groups. Documents are held in memory and pages are drawn straight into the folder under names
 * that carry a key of their contents. Parallel steps go through `Try`, which gathers content
 * mistakes in one shared bag; with any mistake, `Run` stops before the index is touched. Otherwise
 * it writes documents, index, deletions and the new list, in that order.
 */
using System.Collections.Concurrent;

namespace Packing;

/// <summary>Turns the content tree into the game's assets: draws pictures onto pages, joins fragments, copies everything else.</summary>
sealed class Packer(string content, string assets)
{
    /// <summary>
    /// The copy compares extensions exactly, so a file ending in .SVG isn't taken for .svg.
    /// </summary>
    static readonly Dictionary<string, AssetKind> Kinds = new(LooseFolder.Kinds) { [".svg"] = AssetKind.Picture };

    readonly ConcurrentBag<ContentException> mistakes = [];
    int written;

    /// <summary>
    /// Sorted here because parallel steps add mistakes in no fixed order.
    /// </summary>
    public IEnumerable<ContentException> Mistakes => mistakes.OrderBy(mistake => mistake.File, StringComparer.Ordinal).ThenBy(mistake => mistake.Line);

    /// <summary>How many files had to be made anew.</summary>
    public int Written => written;

    /// <summary>Packs the content. False when it has mistakes; the assets then stay as they were.</summary>
    public bool Run()
    {
        var state = PackState.Read(assets);
        var files = ContentFile.ReadAll(content, state.Files);
        if (state.IsSame(files) && File.Exists(Path.Combine(assets, AssetIndex.FileName)))
            return true;

        Directory.CreateDirectory(Path.Combine(assets, "Pages"));
        var old = AssetIndex.Open(assets);
        foreach (var file in files)
            if (!Kinds.ContainsKey(file.Extension))
                mistakes.Add(new(file.Name, 1, $"no resource is made from {file.Extension} files"));

        // Fragments of one whole count once. Names that differ only in their extension clash when
        // both extensions give the same kind; with different kinds they can stand side by side,
        // since entries are looked up by path and kind.
        foreach (var twins in files.DistinctBy(file => Fragments.WholeOf(file.Name)).GroupBy(file => (Path.ChangeExtension(Fragments.WholeOf(file.Name), null), Kinds.GetValueOrDefault(file.Extension))))
            if (twins.Skip(1).FirstOrDefault() is { } twin)
                mistakes.Add(new(twin.Name, 1, $"{twins.First().Name} is the same resource"));

        var documents = MakeDocuments(Documents(files).ToArray(), old, state);
        var groups = Groups(files);
        // Documents and groups are tried even after a mistake, so that one run reports as many as
        // it can; only the slow drawing is skipped. The second check is needed because drawing can
        // fail too, and a failed step leaves an empty slot that `PutTogether` can't use.
        var pages = mistakes.IsEmpty ? DrawPages(groups, old) : [];
        if (!mistakes.IsEmpty)
            return false;

        // If the packer is interrupted from here on, the next run makes everything anew.
        var index = PutTogether(documents, pages);
        // Were the old list kept, sources set back to their former bytes would match it, and
        // half-replaced documents would pass for unchanged.
        PackState.Forget(assets);
        foreach (var (entry, bytes) in documents)
            if (bytes != null)
                Write(index.FileOf(entry), bytes);
        index.Save();
        DeleteWhatIsGone(old, index);
        // Comes last, because this list vouches for everything written and deleted before it.
        PackState.Write(assets, files);
        return true;
    }

    /// <summary>
    /// Serves both the current files and those of the last run, so that `MakeDocuments` compares
    /// like with like.
    /// </summary>
    static IEnumerable<Document> Documents(IEnumerable<ContentFile> files)
    {
        foreach (var whole in files.GroupBy(file => Fragments.WholeOf(file.Name)))
        {
            var kind = Kinds.GetValueOrDefault(Path.GetExtension(whole.Key));
            if (kind != AssetKind.Picture && whole.Key != FolderSettings.FileName)
                yield return new(whole.Key, kind, [.. whole], Fragments.Join);
            // The settings file yields two documents, itself and the build configuration, so a
            // change to it remakes both.
            if (whole.Key == Document.Settings)
                yield return Document.BuildConfig(whole.First());
        }
    }

    /// <summary>Makes all documents. The bytes are null where the file of the last time is still right.</summary>
    (AssetEntry Entry, byte[]? Bytes)[] MakeDocuments(Document[] documents, AssetIndex? old, PackState state)
    {
        var before = Documents(state.Files.Values).ToDictionary(document => document.Name, document => PackState.KeyOf(document.Sources));
        var made = new (AssetEntry, byte[]?)[documents.Length];
        Parallel.For(0, documents.Length, i => Try(() =>
        {
            var document = documents[i];
            // Keys hold names and hashes but no dates, so a file saved again with the same bytes
            // isn't remade.
            if (before.GetValueOrDefault(document.Name) == PackState.KeyOf(document.Sources)
                && old?.Find(Path.ChangeExtension(document.Name, null), document.Kind) is { } entry && File.Exists(old.FileOf(entry)))
            {
                made[i] = (entry, null);
                return;
            }
            var bytes = document.Make(content);
            made[i] = (document.Describe(bytes), bytes);
        }));
        return made;
    }

    PageGroup[] Groups(ContentFile[] files)
    {
        var folders = FolderSettings.ReadAll(content);
        var pictures = new ConcurrentBag<(string Group, FolderSettings Settings, ContentFile Source, Picture Picture)>();
        Parallel.ForEach(files.Where(file => Kinds.GetValueOrDefault(file.Extension, AssetKind.Text) == AssetKind.Picture), file => Try(() =>
        {
            var folder = Path.GetDirectoryName(file.Name)!.Replace('\\', '/');
            // The longest path comes first, so with settings for a and a/b, a picture in a/b/c
            // gets those of a/b.
            var settings = folders.First(candidate => candidate.Covers(folder));
            var picture = new Picture(content, file, settings);
            pictures.Add((PageGroup.IsLarge(picture) ? file.Name : settings.GroupOf(folder), settings, file, picture));
        }));
        // The bag has no fixed order, yet the key in the page names depends on the order of
        // sources. Unsorted, an unchanged group could get a new name and be drawn again.
        return [.. pictures
            .OrderBy(picture => picture.Source.Name, StringComparer.Ordinal)
            .GroupBy(picture => picture.Group)
            .Select(group => new PageGroup(group.Key, group.First().Settings, [.. group.Select(one => one.Source)], [.. group.Select(one => one.Picture)]))
            .OrderByDescending(group => group.Pixels)];
    }

    BuiltPages[] DrawPages(PageGroup[] groups, AssetIndex? old)
    {
        var built = new BuiltPages[groups.Length];
        Parallel.For(0, groups.Length, i => Try(() =>
        {
            if (groups[i].Find(old) is { } same)
                built[i] = same;
            else
            {
                built[i] = groups[i].Build(assets);
                Interlocked.Add(ref written, built[i].Pages.Length);
            }
        }));
        return built;
    }

    AssetIndex PutTogether((AssetEntry Entry, byte[]? Bytes)[] documents, BuiltPages[] groups)
    {
        var pages = groups.SelectMany(group => group.Pages).OrderBy(page => page.File, StringComparer.Ordinal).ToArray();
        var numbers = pages.Select((page, number) => (page, number)).ToDictionary(pair => pair.page.File, pair => pair.number);
        // Reused entries need new numbers as well: if page B joins A and C, C moves from 1 to 2.
        // They are still the old index's objects, so `PageGroup.Find` must not search that index
        // afterwards.
        foreach (var (entry, page) in groups.SelectMany(group => group.Pictures))
            entry.Picture!.Page = numbers[page.File];

        var entries = documents.Select(document => document.Entry).Concat(groups.SelectMany(group => group.Pictures).Select(picture => picture.Entry))
            .OrderBy(entry => entry.Path, StringComparer.Ordinal).ToArray();
        return new(assets, pages, entries);
    }

    void Write(string file, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
        // Needs no interlocking, unlike the count in `DrawPages`, since documents are written one
        // after another.
        written++;
    }

    void DeleteWhatIsGone(AssetIndex? old, AssetIndex index)
    {
        var kept = index.Entries.Where(entry => entry.Picture == null).Select(index.FileOf).ToHashSet();
        foreach (var entry in old?.Entries ?? [])
            if (entry.Picture == null && !kept.Contains(index.FileOf(entry)))
                File.Delete(index.FileOf(entry));
        // Lists the folder instead of asking the old index, so pages left by a run that stopped
        // before saving its index go too.
        var pages = index.Pages.SelectMany(page => page.Files).ToHashSet();
        foreach (var file in Directory.GetFiles(Path.Combine(assets, "Pages"), "*" + PageGroup.Extension))
            if (!pages.Contains("Pages/" + Path.GetFileName(file)))
                File.Delete(file);
    }

    /// <summary>
    /// Only content mistakes are collected; any other exception ends the run.
    /// </summary>
    void Try(Action step)
    {
        try
        {
            step();
        }
        catch (ContentException mistake)
        {
            mistakes.Add(mistake);
        }
    }
}
