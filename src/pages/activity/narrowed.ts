/** By what a log is narrowed down, and how the log tells of it: "" for the whole of it. */
export type Narrowed<Filter> = Filter & { about: string };
