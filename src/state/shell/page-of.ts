/** A page, from a map of the pages' names to what each is opened with. */
export type PageOf<Pages> = {
  [Name in keyof Pages]: {name: Name} & Pages[Name]
}[keyof Pages]

/** For a page that is opened with nothing more than its name. */
export type Alone = Record<never, never>
