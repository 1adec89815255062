using Harborbite.Playtest.Commands;

return CommandLine.Run(args, Console.Out);
