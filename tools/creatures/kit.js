// A pencil for monsters: draws areas through points ("x,y!" is a sharp corner), shades them, and writes all that a race needs:
// front, back, head, templates, colours, and the gallery's page "Monsters". One file beside this one for each race.
// node tools/creatures/kit.js NAME…   draws these; without names all. The build doesn't need it: it reads the drawings.
const fs=require('fs');
let off=[0,0],K=1,box,n=0,pb=[1e9,1e9,-1e9,-1e9];
const grow=(b,x,y)=>{b[0]=Math.min(b[0],x);b[1]=Math.min(b[1],y);b[2]=Math.max(b[2],x);b[3]=Math.max(b[3],y)};
const r=v=>Math.round(v);
const parse=s=>typeof s=='string'?s.trim().split(/\s+/).map(p=>{const c=p.endsWith('!');const[x,y]=p.replace('!','').split(',').map(Number);return{x,y,c}}):s;
function S(s,open){const p=parse(s).map(q=>({...q,x:(q.x+off[0])*K,y:(q.y+off[1])*K})),N=p.length;if(p.some(q=>!(q.x+q.y<1e6)))throw Error("not points: "+JSON.stringify(s).slice(0,120));
  for(const q of p){grow(box,q.x,q.y);grow(pb,q.x,q.y)}
  const at=i=>open?p[Math.max(0,Math.min(N-1,i))]:p[(i+N)%N];
  const ctl=(i,d,L)=>{const q=at(i);if(q.c||(open&&(i==0||i==N-1)))return null;const a=at(i-1),b=at(i+1),l=Math.hypot(b.x-a.x,b.y-a.y)||1;return{x:q.x+d*(b.x-a.x)/l*L*.37,y:q.y+d*(b.y-a.y)/l*L*.37}};
  let d=`M${r(p[0].x)} ${r(p[0].y)}`;
  for(let i=0;i<(open?N-1:N);i++){const a=at(i),b=at(i+1),L=Math.hypot(b.x-a.x,b.y-a.y);let c=ctl(i,1,L),e=ctl(i+1,-1,L);
    if(!c&&!e){d+=`L${r(b.x)} ${r(b.y)}`;continue}
    if(!c)c={x:a.x+(e.x-a.x)*.5,y:a.y+(e.y-a.y)*.5};if(!e)e={x:b.x+(c.x-b.x)*.5,y:b.y+(c.y-b.y)*.5};
    d+=`C${r(c.x)} ${r(c.y)} ${r(e.x)} ${r(e.y)} ${r(b.x)} ${r(b.y)}`}
  return d+(open?'':'z')}
// A place for a ready shape: points about 0,0 are turned (degrees), sized, and moved.
const put=(s,x,y,w=1,h=w,turn=0)=>{const t=turn*Math.PI/180,c=Math.cos(t),i=Math.sin(t);return parse(s).map(q=>({x:x+q.x*w*c-q.y*h*i,y:y+q.x*w*i+q.y*h*c,c:q.c}))};
const mirror=(s,x)=>parse(s).map(q=>({...q,x:2*x-q.x}));
const move=(s,dx,dy=0)=>parse(s).map(q=>({...q,x:q.x+dx,y:q.y+dy}));
// An area with outline; what lies `inside` is cut off at its edge, shade and gloss come by themselves.
function area(cls,s,inside='',{shade=26,dark=.2,far=0,gloss,w,over=''}={}){const k='a'+ ++n,d=s.holes?S(s.of)+s.holes.map(h=>S(h)).join(''):S(s);
  const fill=/^c\d/.test(cls)?`class="${cls}"`:`fill="${cls}"`;
  return `\n      <clipPath id="${k}c"><path id="${k}" d="${d}"/></clipPath><use href="#${k}" ${fill} stroke="none"/><g clip-path="url(#${k}c)" stroke="none">${inside}`+
  (shade?`<use href="#${k}" class="shade edge"${dark==.2?'':` style="stroke-opacity:${dark}"`} stroke-width="${r(shade*2*K)}" transform="translate(${-r(shade*.55*K)} ${-r(shade*.85*K)})"/>`:'')+
  (far?`<use href="#${k}" class="shade" fill="#3a2547" fill-opacity="${far}"/>`:'')+
  (gloss?`<path class="light" fill="#fff" fill-opacity=".28" d="${S(gloss)}"/>`:'')+
  `${over}</g><use href="#${k}" class="line"${w?` stroke-width="${w}"`:''}/>`}
const mark=(cls,...s)=>`<path ${/^c\d/.test(cls)?`class="${cls}"`:`fill="${cls}"`} stroke="none" d="${s.map(x=>S(x)).join('')}"/>`;
const line=(w,...s)=>`<path class="line" stroke-width="${w>11?r(w*K):w}" d="${s.map(x=>S(x,1)).join('')}"/>`;
const flameShape='-.30,.0 -.50,-.30 -.44,-.68! -.27,-.52 -.20,-.86 .06,-1.30! .10,-.95 .28,-.72 .33,-.95! .52,-.52 .42,-.15 .2,.03 0,.07';
const flame=(x,y,w,h,turn=0,o={})=>area('c10',put(flameShape,x,y,w,h,turn),mark('c1',put(flameShape,x,y,w*.58,h*.56,turn)),{shade:0,...o});
const part=(name,x,y,on,...body)=>{const b=pb;pb=[1e9,1e9,-1e9,-1e9];return{name,x,y,on,b,body:body.join('')}};
const hidden=p=>({...p,hidden:1});
// Two eyes with closed and hurt ones. e: [x,y,rx,ry]; slant > 0 looks fierce; a lid cuts its top off at `open` (1: none).
// `pale`: on dark coats closed eyes get a rim of that colour.
function eyes(e,{iris='#e0562a',dark='#3a1a2c',glint='#ffd36a',slant=0,open=1,brow=1,on='Head',look=-.13,w=9,pale=''}={}){
  const mid=e.reduce((a,q)=>a+q[0],0)/e.length;let o='',c='',h='';
  for(const[x0,y0,rx,ry]of e){const x=(x0+off[0])*K,y=(y0+off[1])*K,k='a'+ ++n,inner=e.length<2?-1:Math.sign(mid-x0),t=slant*inner*ry,top=-ry*open;
    const P=[];for(let i=0;i<=24;i++){const a=i/24*2*Math.PI-Math.PI/2;let px=Math.cos(a)*rx,py=Math.sin(a)*ry;py=Math.max(py,top+t*px/rx+(slant?ry*.12:0));P.push(`${(x+px*K).toFixed(1)} ${(y+py*K).toFixed(1)}`)}
    const lx=x+look*rx*1.3*K,ly=y+ry*.08*K,d=v=>+(v*K).toFixed(1);
    o+=`\n      <clipPath id="${k}c"><path id="${k}" d="M${P.join('L')}z"/></clipPath><g clip-path="url(#${k}c)" stroke="none"><use href="#${k}" fill="#fff"/><ellipse cx="${r(lx)}" cy="${r(ly)}" rx="${d(rx*.74)}" ry="${d(ry*.8)}" fill="${iris}"/><ellipse cx="${r(lx)}" cy="${r(ly-K*ry*.06)}" rx="${d(rx*.44)}" ry="${d(ry*.56)}" fill="${dark}"/><ellipse cx="${r(lx)}" cy="${r(ly+K*ry*.55)}" rx="${d(rx*.4)}" ry="${d(ry*.14)}" fill="${glint}"/><circle cx="${r(lx-K*rx*.3)}" cy="${r(ly-K*ry*.34)}" r="${d(rx*.3)}" fill="#fff"/><circle cx="${r(lx+K*rx*.3)}" cy="${r(ly+K*ry*.32)}" r="${d(rx*.15)}" fill="#fff"/></g><use href="#${k}" fill="none" stroke="#3a2547" stroke-width="6"/>`;
    const yt=s=>y0+top+t*s+(slant?ry*.12:0)*1;
    o+=slant?line(w+3,[{x:x0-rx*1.08,y:yt(-1.08)},{x:x0,y:yt(0)-3},{x:x0+rx*1.08,y:yt(1.08)}]):'';
    if(brow)o+=line(w,[{x:x0-rx*.95,y:yt(-.95)-ry*(.32+(slant?.12:-.1))*brow},{x:x0,y:yt(0)-ry*(.62)*brow},{x:x0+rx*.95,y:yt(.95)-ry*(.32+(slant?.12:-.1))*brow}]);
    const lit=(w,...s)=>(pale?line(w+9,...s).replace('class="line"',`fill="none" stroke="${pale}"`):'')+line(w,...s);
    c+=lit(w,[{x:x0-rx,y:y0+ry*.12},{x:x0,y:y0+ry*.45},{x:x0+rx,y:y0+ry*.12}]);
    const s=e.length<2?-1:inner;h+=lit(w+1,[{x:x0-s*rx*.8,y:y0-ry*.5,c:1},{x:x0+s*rx*.7,y:y0,c:1},{x:x0-s*rx*.8,y:y0+ry*.5,c:1}])}
  const m=[mid,e[0][1]];
  return [part('Eyes',...m,on,o),hidden(part('EyesClosed',...m,on,c)),hidden(part('EyesHurt',...m,on,h))]}
// `density`: how many units of the points are one of the world. The file always has 330, so that all lines are equally thick.
function draw(f,parts){K=330/f.density;n=0;box=[1e9,1e9,-1e9,-1e9];off=[0,0];parts();off=[(24-box[0])/K,(24-box[1])/K];n=0;const b=box;box=[1e9,1e9,-1e9,-1e9];const ps=parts().flat();
  const W=Math.ceil((b[2]-b[0]+48)/4)*4,H=Math.ceil((b[3]-b[1]+48)/4)*4;
  const style=Object.entries(f.colors).map(([k,v])=>`.${k}{fill:${v}}`).join('')+'.line,.edge{fill:none;stroke:#3a2547}.edge{stroke-opacity:.2}';
  const px=((f.feet[0]+off[0])*K/W).toFixed(3),py=((H-(f.feet[1]+off[1])*K)/H).toFixed(3);
  const fig=part('Figure',f.feet[0],f.feet[1]-6,'');
  const g=p=>`\n    <g id="${p.name}" data-joint="${r((p.x+off[0])*K)} ${r((p.y+off[1])*K)}"${p.on?` data-on="${p.on}"`:''}${p.hidden?' data-hidden="yes"':''}${p.body?`>${p.body}\n    </g>`:'/>'}`;
  const svg=`<!-- ${f.note} -->\n<svg xmlns="http://www.w3.org/2000/svg" width="${W}" height="${H}" data-recolor="yes" data-density="330" data-pivot="${px} ${py}">\n  <style>${style}</style>\n  <g stroke="#3a2547" stroke-width="8" stroke-linejoin="round" stroke-linecap="round">${[fig,...ps].map(g).join('')}\n  </g>\n</svg>\n`;
  fs.mkdirSync(f.file.replace(/\/[^/]*$/,''),{recursive:true});fs.writeFileSync(f.file,svg);
  if(f.head){const on=nm=>{if((f.head.with||[]).includes(nm))return 1;for(let p=ps.find(q=>q.name==nm);p;p=ps.find(q=>q.name==p.on))if(p.name=='Head')return 1;return 0};
    const hp=ps.filter(p=>!p.hidden&&on(p.name)&&!(f.head.without||[]).includes(p.name)),hb=[1e9,1e9,-1e9,-1e9];
    const small=p=>{const k=(f.head.small||{})[p.name]??1,x=r((p.x+off[0])*K),y=r((p.y+off[1])*K);return{k,x,y}};
    for(const p of hp)if(p.b[0]<1e8){const{k,x,y}=small(p);grow(hb,x+(p.b[0]-x)*k,y+(p.b[1]-y)*k);grow(hb,x+(p.b[2]-x)*k,y+(p.b[3]-y)*k)}
    const crop=f.head.crop??1,hs=r((Math.max(hb[2]-hb[0],hb[3]-hb[1])*crop)*1.06),hx=r((hb[0]+hb[2]-hs)/2+(f.head.dx||0)),hy=r((hb[1]+hb[3]-hs)/2+(f.head.dy||0));
    const body=hp.map(p=>{const{k,x,y}=small(p);return k==1?p.body:`\n    <g transform="translate(${x} ${y}) scale(${k}) translate(${-x} ${-y})">${p.body}</g>`}).join('').replace(/stroke-width="([\d.]+)"/g,(m,v)=>+v>11?m:`stroke-width="${r(v*hs/376*1.15)}"`);
    fs.writeFileSync(f.head.file,`<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="${hx} ${hy} ${hs} ${hs}" data-recolor="yes" data-alone="yes">\n  <style>${style}</style>\n  <g stroke="#3a2547" stroke-width="${r(hs*13/376)}" stroke-linejoin="round" stroke-linecap="round">${body}\n  </g>\n</svg>\n`)}
  return {W,H,off}}
// The same parts, drawn elsewhere.
const moved=(dx,dy,parts)=>{off=[off[0]+dx,off[1]+dy];const ps=parts().flat();off=[off[0]-dx,off[1]-dy];return ps.map(p=>({...p,x:p.x+dx,y:p.y+dy}))};

// Legs about the middle of their upper edge, one wide and one high: the near ones with shoulder and haunch, the far ones cut off.
const legs={fore:'-.44,.24 .05,0 .52,.25 .45,.67 .56,.87 .47,.98 0,1 -.45,.98 -.55,.88 -.40,.67',
  hind:'-.46,.31 -.06,0 .46,.13 .55,.49 .38,.71 .46,.88 .38,.98 0,1 -.37,.98 -.45,.89 -.33,.71',
  far:'-.48,0! -.40,.6 -.56,.85 -.44,.98 0,1 .46,.97 .56,.85 .42,.6 .5,0!'};
const leg=(name,kind,x,y0,y1,w,over='',cls='c9')=>part(name,x,y0+(y1-y0)*.35,'Figure',area(cls,put(legs[kind],x,y0,w,y1-y0),'',kind=='far'?{far:.25,shade:0,over}:{shade:22,over}));
const sock=(cls,x,y,w)=>mark(cls,`${x-w},${y}! ${x},${y-12} ${x+w},${y}! ${x+w},${y+150}! ${x-w},${y+150}!`);
const toes=(x,y,d=16)=>line(5,`${x-d},${y-18} ${x-d},${y-1}`,`${x+d},${y-18} ${x+d},${y-1}`);
// The three mouths: a smile of one bow or two, with or without a fang.
function mouths(x,y,w,{two=1,fang=0,side=0,tongue='#ff8f8f',inside='#a3263f',tooth=fang}={}){const q=w/50,P=(...a)=>a.map(([u,v])=>`${x+u*q},${y+v*q}`).join(' ');
  const t=u=>area('#fff',P([u-9,0])+'! '+P([u,22])+'! '+P([u+10,-3])+'!','',{shade:0,w:4});
  return [part('Mouth',x,y,'Head',two?line(7,P([-46,-10],[-24,6],[0,-10]),P([0,-10],[26,8],[50,-14])):line(7,P([-46,-8],[-18,8],[14,8],[50,-12])),fang?t(side||30):''),
    hidden(part('MouthOpen',x,y-10,'Head',area(inside,P([-50,-14])+'! '+P([0,-8])+' '+P([54,-20])+'! '+P([38,30],[0,44],[-36,28]),mark(tongue,P([-30,30],[0,14],[32,28],[0,54]))+(tooth?mark('#fff',P([-42,-16])+'! '+P([-30,10])+'! '+P([-18,-12])+'!',P([22,-14])+'! '+P([34,8])+'! '+P([46,-20])+'!'):''),{shade:0,w:6}))),
    hidden(part('MouthHurt',x,y,'Head',line(7,P([-44,4],[-28,-10],[-12,4],[4,-10],[20,4],[42,-8]))))]}
const nose=(x,y,w,col='#5a2440')=>part('Nose',x,y,'Head',area(col,put('-1,-.35 0,-.6 1,-.35 .6,.4 0,.8 -.6,.4',x,y,w),'',{shade:0,w:5}));
const spiral=(x,y,R,turns=1.6,from=0,f=1)=>{const p=[];for(let i=0;i<=turns*8;i++){const a=(from+i*45)*Math.PI/180,q=R*(1-i/(turns*8+2));p.push({x:x+f*Math.cos(a)*q,y:y+Math.sin(a)*q})}return p};
const eye=(x,y,rx,ry,o={})=>eyes([[x,y,rx,ry]],{look:-.3,...o});

// Wool, clouds, icing: an ellipse of n bumps. Spikes around a middle, from one angle to another (0 is up). Stone: corners only.
const cloud=(x,y,rx,ry,n=9,t=0,deep=.86)=>{const p=[];for(let i=0;i<n;i++)for(const[q,k]of[[0,deep],[.28,1.01],[.72,1.01]]){const a=(i+q+t)/n*2*Math.PI;p.push({x:x+Math.sin(a)*rx*k,y:y-Math.cos(a)*ry*k,c:!q})}return p};
const burst=(x,y,rin,rout,n,from=0,to=360,k=1,uneven=.12)=>{const p=[];for(let i=0;i<=n;i++){const a=(from+(to-from)*i/n)*Math.PI/180,b=(from+(to-from)*(i+.5)/n)*Math.PI/180,o=rout*(1+uneven*(i%2?-1:i%3?1:.4));
  if(i<n||to-from<360)p.push({x:x+Math.sin(a)*rin,y:y-Math.cos(a)*rin*k,c:1});if(i<n)p.push({x:x+Math.sin(b)*o,y:y-Math.cos(b)*o*k,c:1})}return p};
const sharp=s=>parse(s).map(q=>({...q,c:1}));
const disc=(x,y,rx,ry=rx)=>put('0,-1 .71,-.71 1,0 .71,.71 0,1 -.71,.71 -1,0 -.71,-.71',x,y,rx,ry);

// Everything that a race needs: drawings, templates, the head's entry, and its colours. `colors`: one, or [below, above].
const R=__dirname+'/../../content/',save=(f,t)=>{fs.mkdirSync(f.replace(/\/[^/]*$/,''),{recursive:true});fs.writeFileSync(f,t)};
const mix=(a,b)=>'#'+[1,3,5].map(i=>r((parseInt(a.slice(i,i+2),16)+2*parseInt(b.slice(i,i+2),16))/3).toString(16).padStart(2,'0')).join('');
function creature({name,note,colors,density,feet,backFeet=feet,head={},clips,front,back}){const low=name.toLowerCase(),flat={};
  for(const[k,v]of Object.entries(colors))flat[k]=Array.isArray(v)?mix(...v):v;
  draw({file:`${R}pictures/monsters/${low}/front.svg`,note:`${name}: ${note}`,colors:flat,density,feet,head:{file:`${R}pictures/monsters/heads/${low}.svg`,...head}},front);
  draw({file:`${R}pictures/monsters/${low}/back.svg`,note:`${name}, from behind.`,colors:flat,density,feet:backFeet},back);
  const own=clips?`  clips=[${clips}]`:'';
  save(`${R}monsters/${name}_Front.template`,`monsters/Monster ${name}_Front  sprite=monsters/${low}/front${own}\n`);
  save(`${R}monsters/${name}_Back.template`,`monsters/Monster ${name}_Back  sprite=monsters/${low}/back facing=-1,1,1${own}\n`);
  save(`${R}data/heads/${low}.json`,`{\n "baseTexture": "monsters/heads/${low}",\n "colorMaskTexture": "monsters/heads/${low}_mask",\n "lightingTexture": "monsters/heads/${low}_light"\n}\n`);
  const id=fs.readFileSync(R+'tables/monstersDefs.csv','utf8').match(new RegExp(`^${name},(\\d+),`,'m'))[1];
  for(const skin of ['base','dusk']){const f=`${R}data/skins/${skin}.json`,t=fs.readFileSync(f,'utf8'),m=t.match(new RegExp(`\n  "${id}": (\\{.*\\})(,?)\n`)),d=JSON.parse(m[1]),c=d.Chromas_v2[0];
    d.monsterSkinPrefab_Front=`monsters/${name}_Front`;d.monsterSkinPrefab_Back=`monsters/${name}_Back`;d.headAssetRef=`data/heads/${low}`;
    const areas=Object.keys(colors).map(k=>+k.slice(1)),most=Math.max(...areas);
    if(skin=='base'){c.colors=[];c.colors_Top=[];for(let i=1;i<=most;i++){const v=colors['c'+i];c.colors.push(v?[[v].flat()[0]]:[]);c.colors_Top.push(Array.isArray(v)?[v[1]]:[])}}
    else for(const i of areas){while(c.colors.length<i){c.colors.push([]);c.colors_Top.push([])}
      const turn=v=>v.map((_,k)=>v[(k+Math.max(0,i-10))%4]);  // areas that glow side by side differ
      if(!c.colors[i-1].length)c.colors[i-1]=i<9?['#3f6f9a','#5a4a9a','#9a4a80','#4a8a50']:turn(['#21a0c2','#6a3ff0','#e03fb0','#3fb84a']);
      if(i>8&&!c.colors_Top[i-1].length)c.colors_Top[i-1]=turn(['#b0fff4','#d7b8ff','#ffd0f2','#f4ff9a'])}
    fs.writeFileSync(f,t.replace(m[0],()=>`\n  "${id}": ${JSON.stringify(d)}${m[2]}\n`))}}
module.exports={spiral,cloud,burst,sharp,disc,moved,S,put,mirror,move,area,mark,line,flame,flameShape,part,hidden,eyes,eye,draw,parse,leg,legs,sock,toes,mouths,nose,creature};
// The gallery's page "Monsters": all races in their own colours and true sizes, who move, strike, get hurt and fall, over and over.
function wall(){const skins=JSON.parse(fs.readFileSync(R+'data/skins/base.json')).SkinDefs,races=fs.readFileSync(R+'tables/monstersDefs.csv','utf8').trim().split('\n').slice(1).map(l=>l.split(',')[1]);
  const colors=c=>c.colors.flatMap((v,i)=>!v.length?[]:i<8?`Color${i+1}:${v[0]}`:[`Color${i+1}_Base:${v[0]}`,`Color${i+1}_Top:${(c.colors_Top[i]||[])[0]||v[0]}`]).join(' ');
  save(R+'gallery/Monsters.template',`# All races side by side. tools/creatures/kit.js writes this page.\nSampleWorld Monsters  at=fill world=Wall\n\nObject Wall\n  + Timeline  clip=Moves\n  Camera Camera  background=#cfe6f4 farthest=200 samples=4 pos=0,0,-60 fieldOfView=13.6\n`+
    races.map((id,k)=>`  ${skins[id].monsterSkinPrefab_Front} M${id}  pos=${((k%10-4.5)*2.55).toFixed(2)},${(4.55-Math.floor(k/10)*2.72).toFixed(2)},0 scale=0.78\n    . colors=[${colors(skins[id].Chromas_v2[0])}]\n    + SampleActor\n`).join('')+
    '\nclip Moves  loop=yes length=16\n'+races.map(id=>[['Attack',3],['Idle',3.8],['Cast',5],['Attack',6.5],['Idle',7.3],['Damage',9],['Dead',11],['Spawn',14],['Idle',15]].map(([d,at])=>`  M${id}.Do(${d})  at=${at}\n`).join('')).join(''))}
if(require.main===module){require.cache[__filename]=module;const names=process.argv.slice(2);
  for(const f of fs.readdirSync(__dirname).filter(f=>f.endsWith('.js')&&f!='kit.js'))if(!names.length||names.includes(f.slice(0,-3)))try{require('./'+f)}catch(e){console.log(f,e.message,e.stack.split('\n').find(l=>l.includes(f)))}
  wall()}
