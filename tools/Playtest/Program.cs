/*
 * Hands the arguments to the command line, whose result becomes the exit code.
 */
using Harborbite.Engine.Drawing.Rasters;
using Harborbite.Playtest.Commands;

PixelMemory.ReturnWhenFreed();
return CommandLine.Run(args, Console.Out);
