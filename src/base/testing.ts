import {fetchWithin} from './fetch-within'
import type {sendForm as send} from './send-form'

/** For tests in Node, which has no `XMLHttpRequest`. */
export const sendForm: typeof send = (url, form, {method = 'POST', headers, signal} = {}) =>
  fetchWithin(url, async reply => ({status: reply.status, text: await reply.text()}), {
    method,
    headers,
    signal,
    body: form,
  })
