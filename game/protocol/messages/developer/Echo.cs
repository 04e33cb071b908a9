namespace Varnok.Protocol;

/// <summary>A line of text that may travel either way. Nobody answers it.</summary>
[BiDir]
public class Echo : MessageBase
{
    public string? Text;
}
