// Only a real browser shows what it makes of hostile markup.
import { type Browser, type Page } from 'playwright-core'
import { build, type Rolldown } from 'vite'
import { beforeAll, expect, test } from 'vitest'
import { ownBrowser } from './browser'

let browser: Browser
let page: Page

// One bundle, browser and page serve all the cases, so a global that one case leaves on the page
// is still there for the next.
beforeAll(async () => {
  // The bundle stays in memory with write off, and configFile off keeps the project's own Vite
  // settings out. A library build gives a list of outputs, here one for the single format.
  const [bundle] = (await build({
    configFile: false,
    logLevel: 'error',
    build: { write: false, lib: { entry: 'src/common/richText.ts', formats: ['iife'], name: 'richText' } },
  })) as Rolldown.RolldownOutput[]
  browser = await ownBrowser()
  page = await browser.newPage()
  // show reads the module from globalThis in the page, so it is put there by name, whichever way
  // the bundle declares it.
  await page.addScriptTag({ content: `${bundle!.output[0].code}; globalThis.richText = richText` })
})

/** Puts the text on the page and tells the elements that came of it, once anything that acts has had its chance. */
const show = (html: string) =>
  page.evaluate(async (text) => {
    const { richText } = globalThis as unknown as { richText: typeof import('../../src/common/richText') }
    // A script element that comes in through innerHTML isn't run by the browser, so only the check
    // on tags can catch one; an onerror would run.
    document.body.innerHTML = richText.dealRichText(text)
    // A broken image reports its error only after the assignment has returned.
    await new Promise((resolve) => setTimeout(resolve, 50))
    return [...document.body.querySelectorAll('*')].map((element) => ({
      tag: element.localName,
      ...Object.fromEntries([...element.attributes].map(({ name, value }) => [name, value])),
    }))
  }, html)

// The lists are compared whole, so an attribute too many fails just as a missing one does.
test.each([
  [
    '<IMG SRC="/a.png" style="width:2000px">',
    [{ tag: 'img', style: 'max-width:100%;height:auto;display:block;', src: '/a.png', alt: '' }],
  ],
  [
    '<video src="https://a.test/b.mp4"></video>',
    [
      {
        tag: 'video',
        style: 'width:100%;height:auto;',
        controls: 'controls',
        preload: 'none',
        src: 'https://a.test/b.mp4',
      },
    ],
  ],
  [
    '<iframe src="https://a.test/b"></iframe>',
    [
      {
        tag: 'video',
        style: 'width:100%;outline:none;',
        controls: 'controls',
        preload: 'none',
        src: 'https://a.test/b',
      },
    ],
  ],
  ['<p style="color:red">5 &lt; 6</p>', [{ tag: 'p', style: 'color:red' }]],
  [
    '<a href="https://a.test">x</a>',
    [{ tag: 'a', href: 'https://a.test', target: '_blank', rel: 'noopener noreferrer' }],
  ],
  ['', []],
])('fits %s', async (html, expected) => {
  expect(await show(html)).toEqual(expected)
})

test.each([
  '<script>acted = 1</script>',
  '<img src=x onerror="acted = 1">',
  '<img alt="<img src=x onerror=acted=1 ">',
  '<iframe srcdoc="<script>parent.acted = 1</script>"></iframe>',
  '<iframe><img src=x onerror="acted = 1"></iframe>',
  '<svg><animate onbegin="acted = 1" attributeName=x dur=1s /></svg>',
  '<math><mtext><table><mglyph><style><!--</style><img title="--&gt;&lt;img src=x onerror=acted=1&gt;">',
  '<a href=" java&#10;script:acted=1">x</a>',
  '<iframe src="javascript:parent.acted=1"></iframe>',
  '<form action="https://a.test"><input name="password"></form>',
])('nothing acts in %s', async (html) => {
  const elements = await show(html)
  // A handler that assigns to acted creates the global, so its mere presence is the proof.
  expect(await page.evaluate(() => 'acted' in globalThis)).toBe(false)
  expect(elements.filter(({ tag }) => /^(script|iframe|svg|math|form|input)$/.test(tag))).toEqual([])
  // Browsers drop line breaks within a scheme, so a link split between java and script would still
  // run; white space therefore goes before the search.
  expect(elements.flatMap(Object.values).filter((value) => /script:/i.test(value.replace(/\s/g, '')))).toEqual([])
})
