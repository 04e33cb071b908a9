// All tests use the same services of the framework, so they can't run at the same time.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

// Shows what a test has written to the console beside its failure.
[assembly: CaptureConsole]
