global using Harborbite.Core;
global using Harborbite.Core.CommonDefine;
global using Harborbite.Core.Features;
