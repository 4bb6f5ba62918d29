import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {ApplicationField} from '@/lib/rides/api/ride'

interface Question {
  /** What an answer is called. */
  name: MessageDescriptor
  ask: MessageDescriptor
  why?: MessageDescriptor
}

export const QUESTIONS: Record<ApplicationField, Question> = {
  name: {name: msg`Name`, ask: msg`What is your name?`, why: msg`As it appears on your papers.`},
  phone: {
    name: msg`Phone`,
    ask: msg`What is your phone number?`,
    why: msg`Kitchens and buyers call it when you bring meals.`,
  },
  city: {name: msg`City`, ask: msg`Where do you want to work?`},
  vehicle: {name: msg`Vehicle`, ask: msg`What do you drive?`},
  plate: {
    name: msg`Number plate`,
    ask: msg`What is your number plate?`,
    why: msg`That is how people find you in the street.`,
  },
  licence: {name: msg`Licence`, ask: msg`What is the number of your driving licence?`},
}
