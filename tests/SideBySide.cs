using Xunit.Sdk;
using Xunit.v3;

// The rows of a table, too: each test has a world of its own. One that changes something of the whole process says DisableParallelization.
[assembly: Parallelization(Mode = ParallelMode.All)]
