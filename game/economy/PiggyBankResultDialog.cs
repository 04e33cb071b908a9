namespace Varnok;

/// <summary>Shows what a won stage has put into the piggy bank. None is offered yet, so there is nothing to show.</summary>
public static class PiggyBankResultDialog
{
    public static Dialog? Show(int minValue, int maxValue, int curValue, int addValue, DialogOptions options) => null;
}
