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
    Console.WriteLine($"{stages.Entries.Count} stages written");
    return 0;
}
catch (DesignException mistake)
{
    Console.Error.WriteLine(mistake.Message);
    return 1;
}
