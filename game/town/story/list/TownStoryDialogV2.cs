namespace Varnok;

/// <summary>The to-do list.</summary>
public class TownStoryDialogV2 : Module
{
    public class DialogShowCall : MessageBase;
    public class DialogOpening : MessageBase;
    public class DialogClosed : MessageBase;
}
