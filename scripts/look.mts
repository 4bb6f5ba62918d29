/**
 * `npm run look -- [path] [options]`: a picture of the app at phone size, from a sandbox of its own.
 *
 *   --as amina        signed in as a seeded account (nobody without it)
 *   --theme dark      light, dim or dark; `--theme all` takes the three
 *   --lang ar         en, fr or ar; `--lang all` takes the three
 *   --size 360x640    the phone's size (390x844)
 *   --edition games   the games edition in place of the main one
 *   --out look.png    where the picture goes; with several, a name is put before its end
 *   --steps file.mjs  a module whose default export gets ({page, sandbox, shot, settle}) to use the app
 *
 * It opens the app that `npm start` built last, or the development server named in APP_PAGE.
 */
import {resolve} from 'node:path'
import {pathToFileURL} from 'node:url'
import {parseArgs} from 'node:util'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions, settle} from '../e2e/phone'

const {values, positionals} = parseArgs({
  allowPositionals: true,
  options: {
    as: {type: 'string'},
    theme: {type: 'string', default: 'light'},
    lang: {type: 'string', default: 'en'},
    size: {type: 'string', default: '390x844'},
    edition: {type: 'string', default: 'main'},
    out: {type: 'string', default: 'look.png'},
    steps: {type: 'string'},
  },
})
const [width, height] = values.size.split('x').map(Number)
const each = (value: string, all: string[]) => (value === 'all' ? all : value.split(','))
const themes = each(values.theme, ['light', 'dim', 'dark'])
const languages = each(values.lang, ['en', 'fr', 'ar'])
const steps = values.steps && (await import(pathToFileURL(resolve(values.steps)).href)).default

const sandbox = await openSandbox()
if (values.edition === 'games') sandbox.settings.APPLICATION_ID = 'com.mirvak.games'
for (const theme of themes as PhoneOptions['theme'][])
  for (const language of languages as PhoneOptions['language'][]) {
    const several = themes.length * languages.length > 1
    const file = (name?: string) =>
      values.out.replace(
        /(\.\w+)$/,
        `${several ? `-${theme}-${language}` : ''}${name ? `-${name}` : ''}$1`,
      )
    const phone = await openPhone(sandbox, {
      as: values.as,
      theme,
      language,
      width,
      height,
      path: positionals[0],
    })
    const shot = async (name?: string) => {
      await settle(phone.page)
      await phone.page.screenshot({path: file(name)})
      console.log(file(name))
    }
    try {
      if (steps) await steps({page: phone.page, sandbox, shot, settle, theme, language})
      else await shot()
    } catch (error) {
      console.error(error)
      await shot('failed')
    }
    for (const problem of new Set(phone.problems)) console.log(`console: ${problem.slice(0, 600)}`)
    await phone.close()
  }
await closeBrowser()
await sandbox.close()
