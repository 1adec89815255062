/*
 * Puts a message bus of its own into xunit's run, so that Circumstances hears of a test as it
 * starts and a failure names them. The assembly attribute makes TestsElsewhere the framework; it
 * creates the Executor, which runs the Runner, and the Runner wraps xunit's bus in Bus. The
 * attribute holds the names of class and assembly as text, so renaming either means changing it
 * too.
 */
using System.Reflection;
using Harborbite.Playtest.Driving;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework("Harborbite.Tests.TestsElsewhere", "Harborbite.Tests")]

namespace Harborbite.Tests;

/// <summary>Lets the games of each test begin in circumstances of its own, which a failure tells.</summary>
public sealed class TestsElsewhere(IMessageSink diagnostics) : XunitTestFramework(diagnostics)
{
    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assemblyName) =>
        new Executor(assemblyName, SourceInformationProvider, DiagnosticMessageSink);

    private sealed class Executor(AssemblyName assembly, ISourceInformationProvider sources, IMessageSink diagnostics)
        : XunitTestFrameworkExecutor(assembly, sources, diagnostics)
    {
        /// <summary>
        /// The overridden signature returns void, so no caller can await the run; the using keeps
        /// the runner alive until RunAsync has ended.
        /// </summary>
        protected override async void RunTestCases(
            IEnumerable<IXunitTestCase> testCases, IMessageSink executionMessageSink, ITestFrameworkExecutionOptions executionOptions)
        {
            using var runner = new Runner(TestAssembly, testCases, DiagnosticMessageSink, executionMessageSink, executionOptions);
            await runner.RunAsync();
        }
    }

    private sealed class Runner(
        ITestAssembly assembly,
        IEnumerable<IXunitTestCase> cases,
        IMessageSink diagnostics,
        IMessageSink messages,
        ITestFrameworkExecutionOptions options) : XunitTestAssemblyRunner(assembly, cases, diagnostics, messages, options)
    {
        protected override IMessageBus CreateMessageBus() => new Bus(base.CreateMessageBus());
    }

    /// <summary>Hears of each test's start and end within the test's own flow.</summary>
    private sealed class Bus(IMessageBus inner) : IMessageBus
    {
        public void Dispose() => inner.Dispose();

        public bool QueueMessage(IMessageSinkMessage message)
        {
            if (message is ITestStarting starting)
                Circumstances.BeginTest(starting.Test.DisplayName);
            return inner.QueueMessage(message is ITestFailed failed ? Explain(failed) : message);
        }

        /// <summary>
        /// Copies the failure with one sentence added to its output. Exception types, messages and
        /// stack traces are passed on as they are, so reports still point to the failed assertion.
        /// </summary>
        private static TestFailed Explain(ITestFailed failed) => new(
            failed.Test,
            failed.ExecutionTime,
            $"{failed.Output}Where the test says nothing else, its games began in {Circumstances.Present}.",
            failed.ExceptionTypes,
            failed.Messages,
            failed.StackTraces,
            failed.ExceptionParentIndices);
    }
}
