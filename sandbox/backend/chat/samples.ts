const RATE = 8000

/** A spoken note, as far as a tone can speak: so many seconds, and its levels. */
export function voiceNote(seconds: number) {
  const samples = Math.round(seconds * RATE)
  const bytes = new Uint8Array(44 + samples)
  const view = new DataView(bytes.buffer)
  const text = (at: number, value: string) => bytes.set(new TextEncoder().encode(value), at)
  const long = (at: number, value: number) => view.setUint32(at, value, true)
  const short = (at: number, value: number) => view.setUint16(at, value, true)
  text(0, 'RIFF')
  long(4, 36 + samples)
  text(8, 'WAVEfmt ')
  long(16, 16)
  short(20, 1)
  short(22, 1)
  long(24, RATE)
  long(28, RATE)
  short(32, 1)
  short(34, 8)
  text(36, 'data')
  long(40, samples)
  for (let at = 0; at < samples; at++) {
    const time = at / RATE
    const pitch = 2 * Math.PI * (190 + 40 * Math.sin(time * 2.1)) * time
    bytes[44 + at] = 128 + Math.round(60 * levelAt(time) * Math.sin(pitch))
  }
  const waveform = Array.from({length: seconds * 10}, (_, at) => levelAt(at / 10))
  return {bytes, waveform}
}

/** Syllables and pauses. */
const levelAt = (time: number) =>
  Math.round(
    100 * Math.abs(Math.sin(time * 5.3)) * (0.35 + 0.65 * Math.abs(Math.sin(time * 0.9))),
  ) / 100

/** A page with one line of text, which has only plain letters. */
export function paper(line: string) {
  const words = `BT /F1 24 Tf 72 720 Td (${line.replace(/[()\\]/g, '')}) Tj ET`
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>',
    `<</Length ${words.length}>>stream\n${words}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
  ]
  let text = '%PDF-1.4\n'
  const places = objects.map((object, index) => {
    const at = text.length
    text += `${index + 1} 0 obj${object}endobj\n`
    return `${String(at).padStart(10, '0')} 00000 n \n`
  })
  const table = `xref\n0 ${places.length + 1}\n0000000000 65535 f \n${places.join('')}`
  const end = `trailer<</Size ${places.length + 1}/Root 1 0 R>>\nstartxref\n${text.length}\n%%EOF`
  return new TextEncoder().encode(text + table + end)
}
