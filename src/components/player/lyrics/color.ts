/** Black for what isn't six digits. */
export function hexToRgba(hex: string, alpha: number): string {
  const digits = hex.replace('#', '')
  const channels = [0, 2, 4].map(at => Number.parseInt(digits.slice(at, at + 2), 16))
  return `rgba(${channels.some(Number.isNaN) ? '0,0,0' : channels.join(',')},${alpha})`
}
