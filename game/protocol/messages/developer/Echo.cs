namespace Varnok.Protocol;

/// <summary>A line of text that may travel in both directions. It gets no answer.</summary>
[BiDir]
public class Echo : MessageBase
{
    public string? Text;
}
