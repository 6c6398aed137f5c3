// Writes the icons that files under the content folder name (icon="crossed-swords") as lines of name, tab, path data.
import { readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const [iconFile, contentFolder, target] = process.argv.slice(2);
const { icons, aliases } = JSON.parse(readFileSync(iconFile, 'utf8'));

const names = new Set();
for (const file of readdirSync(contentFolder, { recursive: true }).filter(name => name.endsWith('.xml'))) {
  const text = readFileSync(join(contentFolder, file), 'utf8');
  for (const [, name] of text.matchAll(/\bicon="([^"]+)"/g)) {
    if (!icons[name] && !aliases?.[name]) {
      console.error(`${join(contentFolder, file)} : error ART1: there is no icon "${name}"`);
      process.exitCode = 1;
      continue;
    }
    names.add(name);
  }
}

const pathOf = name => (icons[name] ?? icons[aliases[name].parent]).body.match(/ d="([^"]+)"/)[1];
writeFileSync(target, [...names].sort().map(name => `${name}\t${pathOf(name)}\n`).join(''));
