/*
 * Bundles a TypeScript script into one piece, turns it into older syntax, runs it with the hermes
 * command line and returns what it printed. Relative imports in the script start from the
 * project's root, not from the caller's folder. The file to run lies in a temporary folder, which
 * is removed even when the run or the parsing fails.
 */
import {execFileSync} from 'node:child_process'
import {mkdtempSync, rmSync, writeFileSync} from 'node:fs'
import {tmpdir} from 'node:os'
import {join} from 'node:path'
import {fileURLToPath} from 'node:url'
import {transformSync} from '@babel/core'
import {buildSync} from 'esbuild'

/** What the engine that can be had here lacks beside the phone's, besides classes. */
const GAPS = `
  if (!Array.prototype.at) Array.prototype.at = function (i) { return this[i < 0 ? this.length + i : i] }
  if (!Array.prototype.findLast) {
    Array.prototype.findLast = function (test) { return this.filter(test).pop() }
  }
`

/** Runs a script on the phone's script engine, and reads the JSON that it prints. */
export function onPhoneEngine<T>(script: string): T {
  const root = fileURLToPath(new URL('../..', import.meta.url))
  const [{text}] = buildSync({
    stdin: {contents: script, resolveDir: root, loader: 'ts'},
    bundle: true,
    write: false,
    format: 'iife',
    target: 'es2019',
    banner: {js: GAPS},
  }).outputFiles
  // For es2019 esbuild leaves classes as they are, so Babel turns them into functions afterwards,
  // and let and const into var.
  const plugins = ['@babel/plugin-transform-classes', '@babel/plugin-transform-block-scoping']
  const plain = transformSync(text, {cwd: root, babelrc: false, configFile: false, plugins})
  const folder = mkdtempSync(join(tmpdir(), 'phone-'))
  try {
    const file = join(folder, 'script.js')
    writeFileSync(file, plain!.code!)
    const platform = {linux: 'linux64', darwin: 'osx', win32: 'win64'}[process.platform as 'linux']
    const hermes = join(root, `node_modules/hermes-engine-cli/${platform}-bin/hermes`)
    // The whole output is parsed, so the script must print one JSON value and nothing else.
    return JSON.parse(execFileSync(hermes, ['-O', file], {encoding: 'utf8'}))
  } finally {
    rmSync(folder, {recursive: true})
  }
}
