/** Online tables are on. */
export const SIG_TABLES: boolean = true
