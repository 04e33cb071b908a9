// The engine is one per process, so tests that start it can't overlap.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

// What a test writes to the console is shown when it fails, and beside its failure.
[assembly: CaptureConsole]
