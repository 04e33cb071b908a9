// The engine is one per process, so tests that start it can't overlap.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

// Shows what a test has written to the console beside its failure.
[assembly: CaptureConsole]
