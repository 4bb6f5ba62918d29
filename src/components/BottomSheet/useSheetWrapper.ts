/**
 * For what the system shows in a sheet of its own (the photo picker): gives back what it answers. On
 * this phone no system bar has to change meanwhile.
 */
export const useSheetWrapper = () => wrap

const wrap = async <T>(answer: Promise<T>): Promise<T> => answer
