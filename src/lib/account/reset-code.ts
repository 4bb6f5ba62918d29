/** The code as it is mailed, "ABCDE-FGH23", or false where the text is none. */
export function checkAndFormatResetCode(text: string): string | false {
  const typed = text.trim().toUpperCase()
  const code = typed.length === 10 ? `${typed.slice(0, 5)}-${typed.slice(5)}` : typed
  return /^[A-Z2-7]{5}-[A-Z2-7]{5}$/.test(code) && code
}
