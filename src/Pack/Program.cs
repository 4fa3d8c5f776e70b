using Qingshi.Pack;

return Commands.Run(args);
