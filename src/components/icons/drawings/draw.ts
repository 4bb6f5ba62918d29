/**
 * Writes the icons' modules and the gallery's catalogue from their drawings:
 * `npx tsx src/components/icons/drawings/draw.ts`. Run it after a drawing has changed, and commit
 * both.
 */
import {execFileSync} from 'node:child_process'
import {readdirSync, writeFileSync} from 'node:fs'
import {join} from 'node:path'
import {actions} from './actions'
import {arrows} from './arrows'
import {media} from './media'
import {messages} from './messages'
import {loadOutliner} from './outline'
import {people} from './people'
import {places} from './places'
import {GRID, type Marks, type Special} from './shape'
import {
  brandGlyphs,
  brandMarks,
  filledByWidth,
  filledSet,
  immersive,
  type Solid,
  sections,
  transport,
} from './solids'
import {status} from './status'
import {pageActions, sectionKinds} from './storefront'
import {things} from './things'

/**
 * Where two sets share a key, the later spread wins without a warning, so names must be unique
 * across the sets.
 */
const lines = {
  ...arrows,
  ...actions,
  ...status,
  ...messages,
  ...media,
  ...people,
  ...places,
  ...things,
}

/**
 * Each row ties a template function to the module that exports it. The import paths are resolved
 * from the icons' folder, where the written modules live, not from this one.
 */
const solids: [template: string, from: string, drawings: Record<string, Solid>][] = [
  ['createFilledIcon', './filled', filledSet],
  ['createFilledIconByWidth', './filled', filledByWidth],
  ['createGlyph', './brand', brandGlyphs],
  ['createBrandMark', './brand', brandMarks],
  ['createImmersiveIcon', './media', immersive],
  ['createSectionIcon', './media', sections],
  ['createMediaIcon', './media', transport],
  ['createBuilderIcon', './builder', {...sectionKinds, ...pageActions}],
]

/** The first line of each module that is written here. */
const HEAD = '// Written by drawings/draw.ts from its drawing: what is changed here is lost.\n'

type Outline = Awaited<ReturnType<typeof loadOutliner>>

interface Entry {
  name: string
  template: string
  from: string
  options: object
}

function lineEntry(name: string, drawing: Marks[] | Special, outline: Outline): Entry {
  // A plain list counts as a single path with no viewBox or pen of its own.
  const {viewBox, stroke, pen, paths}: Partial<Special> = Array.isArray(drawing)
    ? {paths: [drawing]}
    : drawing
  const outlines = (paths ?? []).map(marks => outline(marks))
  const several = outlines.length > 1
  // A ready stroke goes out as it is, without the outliner. For a plain list viewBox is undefined
  // here, and JSON.stringify later drops the key.
  return {
    name,
    template: several ? 'createMultiPathSVG' : 'createSinglePathSVG',
    from: './template',
    options: {
      ...(several ? {paths: outlines} : {path: stroke ?? outlines[0]}),
      ...(viewBox !== `0 0 ${GRID} ${GRID}` && {viewBox}),
      ...pen,
    },
  }
}

function solidOptions({box, parts, scale, options}: Solid, outline: Outline) {
  // Takes a single size or a pair: 24 gives 24 by 24, and [30, 20] is doubled by the flattening
  // and cut back to 30 by 20.
  const [width, height] = [box, box].flat().slice(0, 2)
  return {
    viewBox: `0 0 ${width} ${height}`,
    parts: parts.map(({marks, holes}) => ({d: outline(marks, scale ?? width / GRID), holes})),
    ...options,
  }
}

/**
 * The capital keeps out catalogue.ts, which would otherwise import itself, and helpers such as
 * colorOf.ts.
 */
const isIcon = (file: string) => /^[A-Z].*\.tsx?$/.test(file) && file !== 'IconSheet.tsx'

/**
 * Lists what is on disk, so icon modules written by hand are included, and a module stays listed
 * until its file is deleted.
 */
function catalogueOf(folder: string) {
  const modules = readdirSync(folder)
    .filter(isIcon)
    .map(file => file.replace(/\.tsx?$/, ''))
    .sort()
  return `${HEAD}${modules.map(name => `import * as ${name} from './${name}'`).join('\n')}

/** Every icon by name, for the design gallery alone: a screen imports just the icons that it shows. */
export const catalogue = {
${modules.map(name => `  ...${name},`).join('\n')}
}
`
}

async function main() {
  const outline = await loadOutliner()
  // All outlines are computed before the first file is written, so a drawing that throws leaves
  // the modules untouched.
  const entries = [
    ...Object.entries(lines).map(([name, drawing]) => lineEntry(name, drawing, outline)),
    ...solids.flatMap(([template, from, drawings]) =>
      Object.entries(drawings).map(([name, drawing]): Entry => {
        return {name, template, from, options: solidOptions(drawing, outline)}
      }),
    ),
  ]
  // ArrowLeft_Stroke2_Corner0_Rounded goes to ArrowLeft.ts, together with any other variant of
  // that prefix.
  const modules = Map.groupBy(entries, ({name}) => name.split('_')[0])
  const folder = join(__dirname, '..')
  for (const [name, icons] of modules) {
    // The first icon decides for the whole module, so variants with the same prefix must share one
    // template.
    const {template, from} = icons[0]
    const text = icons.map(
      icon => `export const ${icon.name} = ${template}(${JSON.stringify(icon.options)})\n`,
    )
    writeFileSync(
      join(folder, `${name}.ts`),
      `${HEAD}import {${template}} from '${from}'\n\n${text.join('\n')}`,
    )
  }
  // Must follow the loop, since the catalogue is read from the folder and would miss new modules.
  writeFileSync(join(folder, 'catalogue.ts'), catalogueOf(folder))
  // Its imports are put in order, too.
  execFileSync('npx', ['biome', 'check', '--write', '--linter-enabled=false', folder], {
    stdio: 'inherit',
  })
}

// A failure, biome's included, rejects this promise, and Node then exits with an error.
void main()
