import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createOnce} from '@/base/once'
import {backendWords} from '@/lib/errors/texts'
import {type ApplicationField, becomeDriver} from '@/lib/rides/api/ride'
import {
  type Answers,
  answersOf,
  applicationOf,
  firstOpen,
  questionsOf,
} from '@/lib/rides/drive/application'
import type {Core} from './core'
import {typed} from './held'
import {formOf} from './next'

/** What somebody tells of themselves to drive or deliver, one question at a time. */
export function createSignUp({hands, now, set, tell, say, during}: Core) {
  const apply = createOnce(async (answers: Answers) => {
    set({isSending: true})
    hands.haptic('Medium')
    try {
      await during(async () => {
        tell({is: 'signed up', ...(await becomeDriver(applicationOf(answers)))})
      })
    } catch (error) {
      const failure = msg`Your details did not go through. Please try again.`
      say(backendWords(error) ?? i18n._(failure))
    }
    set({isSending: false})
  })

  return {
    apply,

    say(field: ApplicationField, text: string) {
      const {form, provider} = now()
      if (!form) return
      const answers = {...form.answers, [field]: text}
      set({form: {...form, answers}})
      if (!provider) typed.set(answers)
    },

    /** To the first question that is still open; with all answered they are sent. */
    next() {
      const {form} = now()
      if (!form) return
      const question = firstOpen(form.answers)
      if (!question) return void apply(form.answers)
      set({form: {...form, question}, line: undefined})
    },

    ask(question: ApplicationField) {
      const {form} = now()
      if (form) set({form: {...form, question}, line: undefined})
    },

    fixAnswers() {
      const {provider} = now()
      if (!provider) return
      set({form: formOf(answersOf(provider)), line: undefined})
    },

    /** One question back. Who only puts something right leaves the form as it was. */
    backInForm() {
      const {form, provider} = now()
      if (!form) return
      const all = questionsOf(form.answers)
      const before = all[all.indexOf(form.question) - 1]
      if (provider) set({form: undefined})
      else if (before) set({form: {...form, question: before}})
    },
  }
}
