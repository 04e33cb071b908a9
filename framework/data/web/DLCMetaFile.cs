namespace Quorin;

/// <summary>The list of the files in a set of downloadable content.</summary>
public class DLCMetaFile(DLCDef def)
{
    public class ContentFile
    {
        /// <summary>Below the set's folder.</summary>
        public string Path = "";
        public string FullPath = "";
        public long Size;

        /// <summary>MD5, in capital hexadecimal digits.</summary>
        public string Hash = "";
    }

    public DLCDef Def { get; } = def;
    public List<ContentFile> Files { get; } = [];
}
