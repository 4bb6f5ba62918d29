import {expect, test} from 'vitest'
import {documentFolder, isWebAddress, safeFileName, videoCacheName} from './names'

const FILES = 'https://files.example/files/'

test.each([
  ['', `${FILES}report%20final.pdf?key=1`, 'report final.pdf'],
  ['  Devis.pdf ', FILES, 'Devis.pdf'],
  ['a/b\\c#d?e%f&g', FILES, 'a_b_c_d_e_f_g'],
  ['photo\u202Egnp.apk', FILES, 'photognp.apk'],
  ['\u0001\u0002', `${FILES}x.pdf`, 'document'],
  ['', `${FILES}%E0%A4%A`, 'document'],
  ['..', FILES, 'document'],
  ['.', FILES, 'document'],
  ['', `${FILES}%2e%2e`, 'document'],
  ['..\u0007', FILES, 'document'],
  ['x'.repeat(200), FILES, 'x'.repeat(150)],
  [`${'x'.repeat(149)}😀`, FILES, 'x'.repeat(149)],
])('a document named %j at %s is kept as %j', (name, url, kept) => {
  expect(safeFileName(name, url)).toBe(kept)
})

test('a message’s folder lies beside those of the others', () => {
  expect(documentFolder('42')).toBe('chat-documents/msg-42')
  expect(documentFolder('../../x')).toBe('chat-documents/msg-.._.._x')
  expect(documentFolder('..')).toBe('chat-documents/msg-document')
  expect(documentFolder(undefined)).toMatch(/^chat-documents\/tmp-\d+$/)
})

test('a film is found again under a new link', () => {
  const name = videoCacheName('https://a.example/v/clip.MOV?w=1')
  expect(name).toBe('https___a_example_v_clip_MOV.MOV')
  expect(videoCacheName('https://a.example/v/clip.MOV?w=2#t')).toBe(name)
  expect(videoCacheName('https://a.example/v/clip')).toMatch(/_v_clip\.mp4$/)
  expect(videoCacheName(`https://a.example/${'v'.repeat(99)}.mp4`)).toHaveLength(84)
})

test('nothing but the web is loaded for others', () => {
  const addresses = [
    'https://a.example/x',
    'http://a.example',
    'file:///data/x',
    'content://x',
    '/x',
    '',
    7,
  ]
  expect(addresses.map(isWebAddress)).toEqual([true, true, false, false, false, false, false])
})
