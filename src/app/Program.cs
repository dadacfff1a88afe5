/*
 * Passes the command line to the window and returns its exit code.
 */
using Vineyard.Client;

return GameWindow.Run(args);
