using Xunit.Sdk;
using Xunit.v3;

// All tests run in parallel, even the cases of one theory, because each has a world of its own. A test that changes something in the whole process must set
// DisableParallelization.
[assembly: Parallelization(Mode = ParallelMode.All)]
