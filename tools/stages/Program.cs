using Stages;

if (args.Length != 2)
{
    Console.Error.WriteLine("usage: Stages DESIGNS_DIR CONTENT_DIR");
    return 2;
}

try
{
    var stages = StageSet.Read(args[0]);
    stages.Write(args[1]);
    Console.WriteLine($"{stages.Ready.Count} stages written; {stages.Waiting.Count} wait for pieces that the game hasn't got yet: {string.Join(' ', stages.Waiting)}");
    return 0;
}
catch (DesignException mistake)
{
    Console.Error.WriteLine(mistake.Message);
    return 1;
}
