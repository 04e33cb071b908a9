// The framework's services are the process's own: two tests at once would meet in them.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

// What a test writes to the console is shown when it fails, and beside its failure.
[assembly: CaptureConsole]
