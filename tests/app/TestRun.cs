// Only one engine can run in a process, so tests that start it must not overlap.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

// Shows what a test has written to the console beside its failure.
[assembly: CaptureConsole]
