// Exit code 0 tells the calling shell that packing succeeded.
return 0;
