namespace Varnok;

/// <summary>Suggests linking an account. It has nothing to show yet.</summary>
public static class FacebookSuggestDialog
{
    public static Dialog? Show() => null;
}
