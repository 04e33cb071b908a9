using System.Text;
using System.Text.RegularExpressions;

namespace Varnok;

public partial class SnsImageDownloader
{
    public enum SnsType { None, Facebook, Twitter }

    /// <summary>One version of a person's picture.</summary>
    /// <param name="Url">Empty for a picture that was found in the folder.</param>
    public sealed partial record ImageInfo(SnsType SnsType, string SnsId, string Hash, string Extension, string Url)
    {
        const string IMAGE_FORMAT = "{0}_{1}_{2}.{3}";

        /// <summary>Reads the name of a file; null if this class would have named it differently.</summary>
        public static ImageInfo? FromImageName(string fileName)
        {
            if (ImageName().Match(fileName) is not { Success: true, Groups: var parts }) return null;
            var (id, hash) = (Uri.UnescapeDataString(parts[2].Value), Uri.UnescapeDataString(parts[3].Value));
            var info = new ImageInfo((SnsType)int.Parse(parts[1].Value), id, hash, parts[4].Value, Url: "");
            return info.GetImageName() == fileName ? info : null;
        }

        public string GetImageName() => string.Format(IMAGE_FORMAT, (int)SnsType, Encode(SnsId), Encode(Hash), Extension);

        /// <summary>Makes an id or hash safe for a file's name. They come from outside, and mustn't lead out of the folder.</summary>
        static string Encode(string text) => string.Concat(
            Encoding.UTF8.GetBytes(text).Select(code => char.IsAsciiLetterOrDigit((char)code) || code == '-' ? $"{(char)code}" : $"%{code:X2}"));

        [GeneratedRegex(@"^([0-9])_([^_.]*)_([^_.]*)\.([a-z]+)$")]
        private static partial Regex ImageName();
    }
}
