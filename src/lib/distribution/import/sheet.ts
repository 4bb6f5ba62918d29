import type {CellObject, WorkSheet} from '@e965/xlsx'
import {t} from '@lingui/core/macro'
import {readFileBytes} from '@/platform/files'
import {decodeText, isBook, isText, separatorOf} from './text'

export interface SheetRow {
  /** Its number in the file, as a spreadsheet shows it. */
  row: number
  /** By the columns' names. */
  cells: Record<string, string>
}

export interface Sheet {
  columns: string[]
  /** Those below the header that have any text. */
  rows: SheetRow[]
  totalRows: number
}

interface Line {
  row: number
  texts: string[]
}

const EMPTY: Sheet = {columns: [], rows: [], totalRows: 0}

/** Reads a spreadsheet of any kind. The phone stands still meanwhile. */
export async function parseSheet(uri: string): Promise<Sheet> {
  const bytes = await readFileBytes(uri)
  if (!bytes.length) return EMPTY
  const {SheetNames, Sheets} = await readBook(bytes)
  const pages = SheetNames.map(title => linesOf(Sheets[title]))
  // Many a register has a cover page before it.
  const tables = pages.filter(lines => lines.some(isHeader))
  const sheets = [...tables, ...pages].map(sheetOf)
  return sheets.find(({totalRows}) => totalRows) ?? EMPTY
}

async function readBook(bytes: Uint8Array) {
  // So large that only whoever picks a file should load it.
  const {read} = await import('@e965/xlsx')
  try {
    // What a file holds counts, and not its name: many a spreadsheet was renamed.
    if (isText(bytes)) {
      const text = decodeText(bytes)
      return read(text, {type: 'string', raw: true, dense: true, FS: separatorOf(text)})
    }
    // The reader takes anything else for text.
    if (!isBook(bytes)) throw new Error('Not a spreadsheet')
    return read(bytes, {type: 'array', raw: true, dense: true, cellNF: true, cellFormula: false})
  } catch (cause) {
    const message = t`This file can’t be read. Save it as .xlsx or .csv, without a password, and pick it again.`
    throw new Error(message, {cause})
  }
}

/** Numbers that are written as they are, also in columns of text. */
const PLAIN_FORMATS = ['General', '@']

/** Numbers without a format keep all their digits, and others what their format shows, such as zeros in front. */
function textOf(cell: CellObject | undefined): string {
  if (!cell || cell.v === undefined || cell.t === 'e') return ''
  const isPlain =
    cell.t === 's' || (cell.t === 'n' && (!cell.z || PLAIN_FORMATS.includes(String(cell.z))))
  return String(isPlain ? cell.v : (cell.w ?? cell.v))
    .replace(/\s+/g, ' ')
    .trim()
    .replace(/^="(.*)"$/, '$1')
}

function linesOf(sheet: WorkSheet): Line[] {
  const rows: (CellObject | undefined)[][] = sheet['!data'] ?? []
  const lines: Line[] = []
  rows.forEach((cells, index) => {
    const texts = Array.from(cells ?? [], textOf)
    if (texts.some(Boolean)) lines.push({row: index + 1, texts})
  })
  return lines
}

/** What stands over the table, such as its title, has one cell. */
const isHeader = ({texts}: Line) => texts.filter(Boolean).length > 1

function sheetOf(lines: Line[]): Sheet {
  const at = Math.max(lines.findIndex(isHeader), 0)
  const header = lines[at]?.texts ?? []
  const data = lines.slice(at + 1)
  const width = data.reduce((most, {texts}) => Math.max(most, texts.length), header.length)
  const names = uniqueNames(Array.from({length: width}, (_, index) => header[index] ?? ''))
  const used = names.flatMap((name, index) =>
    header[index] || data.some(({texts}) => texts[index]) ? {name, index} : [],
  )
  return {
    columns: used.map(({name}) => name),
    rows: data.map(({row, texts}) => ({
      row,
      cells: Object.fromEntries(used.map(({name, index}) => [name, texts[index] ?? ''])),
    })),
    totalRows: data.length,
  }
}

/** "Nom" and "Nom 2". */
function uniqueNames(header: string[]): string[] {
  const taken = new Set(header)
  const seen = new Set<string>()
  return header.map((title, index) => {
    const base = title || t`Column ${index + 1}`
    let name = base
    for (let nth = 2; seen.has(name) || (name !== title && taken.has(name)); nth++) {
      name = `${base} ${nth}`
    }
    seen.add(name)
    return name
  })
}
