// All tests use the game's static state, so they can't run at the same time.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

// Shows what a test has written to the console beside its failure.
[assembly: CaptureConsole]
